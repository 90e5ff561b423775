#pragma once

#include "editor/panels/EditorPanel.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/scrolling/List.h"

namespace Gui {
class GuiManager;
}

namespace ShipEditor {

class CommandList;

// The saved builds of the edited ship's hull, to save, load, rename and delete.
class BuildsPanel : public EditorPanel {
public:
    BuildsPanel(Engine::Form& form, std::string_view name, Engine::Context& context);

private:
    // A touch anywhere on a row chooses it, also on its text field.
    struct Row : Engine::Form {
        using Form::Form;
        void Touched() override { OnChosen(); }

        std::function<void()> OnChosen;
        Engine::Button Button{*this, "Build"};
        Engine::Picture Icon{*this, "Icon"};
        Engine::TextField Field{*this, "BuildName"};
    };

    void Refresh() override;
    void Select(SharedPreset preset);
    void SavePreset();
    void WriteTo(Constructor::ShipPreset& preset);
    void LoadPreset();
    void DeletePreset();
    const GameDatabase::Ship& Hull() const { return _editor.Ship().Model().OriginalShip(); }

    CommandList& _commands;
    Gui::GuiManager& _windows;
    ShipPresetStorage& _presets;
    SharedPreset _selected; // none: a new one

    Row _newBuild{*this, "NewBuild"};
    Engine::List<Row> _list{*this, "List"};
    Engine::Text _noItems{*this, "NoItems"};
    Engine::Button _save{*this, "Save"};
    Engine::Button _load{*this, "Load"};
    Engine::Button _delete{*this, "Delete"};
};

} // namespace ShipEditor
