#include "editor/panels/BuildsPanel.h"

#include "editor/model/CommandList.h"
#include "gui/windows/GuiManager.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

namespace ShipEditor {

BuildsPanel::BuildsPanel(Engine::Form& form, std::string_view name, Engine::Context& context)
    : EditorPanel(form, name, context),
      _commands(context),
      _windows(context),
      _presets(_editor.Context().Presets()) {
    _newBuild.OnChosen = _newBuild.Button.OnClick = [this] { Select(nullptr); };
    _save.OnClick = [this] { SavePreset(); };
    _load.OnClick = [this] { LoadPreset(); };
    _delete.OnClick = [this] { DeletePreset(); };
    Listen(_editor.Events().ShipChanged, [this] { Select(nullptr); });
}

void BuildsPanel::Refresh() {
    const int count = _list.Show(_presets.GetPresets(Hull()), [this](Row& row, const SharedPreset& preset) {
        row.Icon.Set(Resources().GetSprite(preset->Ship.ModelImage));
        row.Field.Set(preset->Name.empty() ? Texts().GetString(preset->Ship.Name) : preset->Name);
        row.Field.OnChanged = [this, preset](const std::string& name) {
            preset->Name = name;
            _editor.Context().SavePresets();
        };
        row.Button.SetStrong(preset == _selected);
        row.OnChosen = row.Button.OnClick = [this, preset] { Select(preset); };
    });
    _noItems.SetActive(count == 0);
    _newBuild.Button.SetStrong(!_selected || &_selected->Ship != &Hull());
    _load.SetActive(_selected != nullptr);
    _delete.SetActive(_selected != nullptr);
}

void BuildsPanel::Select(SharedPreset preset) {
    _selected = std::move(preset);
    Refresh();
}

// The selection outlasts a change of ships, and another hull's build must not be overwritten with this one's parts.
void BuildsPanel::SavePreset() {
    if (_selected && &_selected->Ship == &Hull())
        return _windows.ShowConfirmationDialog(Texts().GetString("$OverwritePresetConfirmation"),
                                               [this, preset = _selected] { WriteTo(*preset); });

    const auto preset = _presets.Create(Hull());
    preset->Name = _newBuild.Field.Get();
    WriteTo(*preset);
    _newBuild.Field.Set("");
    Select(preset); // The other half of a double click asks, and doesn't make a second one.
}

void BuildsPanel::WriteTo(Constructor::ShipPreset& preset) {
    _editor.SaveShipToPreset(preset);
    _editor.Context().SavePresets();
}

void BuildsPanel::LoadPreset() {
    if (!_editor.LoadShipFromPreset(*_selected)) _windows.ShowMessage(Texts().GetString("$PartiallyLoadedPreset"));
    _commands.Clear();
}

void BuildsPanel::DeletePreset() {
    _windows.ShowConfirmationDialog(Texts().GetString("$DeletePresetConfirmation"), [this, preset = _selected] {
        _presets.Delete(preset);
        _editor.Context().SavePresets();
        Select(nullptr);
    });
}

} // namespace ShipEditor
