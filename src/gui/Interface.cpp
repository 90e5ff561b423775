#include "gui/Interface.h"

#include "database/Database.h"
#include "engine/controls/interactive/Button.h"
#include "engine/graphics/Canvas.h"
#include "engine/input/Input.h"
#include "engine/Time.h"
#include "gui/Device.h"
#include "gui/keys/KeyCap.h"
#include "gui/windows/GuiManager.h"
#include "gui/windows/Screen.h"
#include "gui/windows/Veil.h"
#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

#include <algorithm>
#include <stdexcept>

namespace Gui {
namespace {

struct Layer : Engine::Control {
    explicit Layer(int order) : Order(order) {}
    const int Order;
};

WindowExitCode ToExitCode(std::string_view name) {
    constexpr std::pair<std::string_view, WindowExitCode> codes[] = {{"ok", WindowExitCode::Ok},
                                                                     {"cancel", WindowExitCode::Cancel},
                                                                     {"option1", WindowExitCode::Option1},
                                                                     {"option2", WindowExitCode::Option2}};
    for (const auto& [code, value] : codes)
        if (code == name) return value;
    throw std::invalid_argument("is no way to close a window");
}

// The window that a control belongs to.
Screen& ScreenOf(Engine::Control& control) {
    for (auto* above = &control; above; above = above->Parent())
        if (auto* screen = dynamic_cast<Screen*>(above)) return *screen;
    throw std::logic_error("This control stands in no window: " + control.Name());
}

} // namespace

Interface::Interface(Engine::Context& context)
    : _database(context),
      _time(context),
      _localization(context),
      _resources(context),
      _sounds(context),
      _windows(context),
      _controls(context.Get<Engine::Input>()) {
    _subscriptions += context.Get<Services::LocalizationChangedSignal>().Subscribe(
        [this](const std::string&) { _controls.TranslateAll(); });
    _controls.Vocabulary().Context = &context;
    Explain(_controls.Vocabulary());
}

void Interface::Initialize() {
    _subscriptions += _database.DatabaseLoaded.Subscribe([this] {
        if (_theme.Import(_database)) _themeChanged.Fire();
    });
}

Engine::Control& Interface::AddLayer(int order) {
    const auto position = std::ranges::count_if(_controls.Children(), [order](const Engine::Control* control) {
        const auto* other = dynamic_cast<const Layer*>(control);
        return other && other->Order <= order;
    });
    auto& layer = _controls.Add<Layer>(order);
    layer.MoveTo(static_cast<std::size_t>(position));
    return layer;
}

void Interface::Explain(Engine::Vocabulary& vocabulary) {
    vocabulary.Text = [this](std::string_view key) { return _localization.GetString(key); };
    vocabulary.Color = [this](std::string_view role) { return _theme.GetColor(role); };
    vocabulary.Style = [this](std::string_view style) { return _theme.GetStyle(style); };
    vocabulary.Picture = [this](std::string_view name) {
        // Icons go by their bare name, everything else by its path.
        const std::string path(name);
        const auto picture = path.find('/') == std::string::npos
                                 ? _resources.GetSprite({path, Common::SpriteId::Type::GuiIcon})
                                 : _resources.GetSprite(path);
        return picture ? picture : Engine::Sprite(Engine::Texture::Placeholder());
    };
    vocabulary.Play = [this](std::string_view sound) { _sounds.Play(Common::AudioClipId(sound)); };
    vocabulary.Elements["keycap"] = [] { return std::make_unique<KeyCap>(); };
    vocabulary.Elements["veil"] = [] { return std::make_unique<Veil>(); };
    vocabulary.Attribute = [this](Engine::Control& control, std::string_view attribute, std::string_view value) {
        return Wire(control, attribute, value);
    };
}

bool Interface::Wire(Engine::Control& control, std::string_view attribute, std::string_view value) {
    if (attribute == "devices") {
        if (!IsForDevice(value)) control.Exclude();
        return true;
    }
    auto* button = dynamic_cast<Engine::Button*>(&control);
    if (!button) return false;
    if (attribute == "close")
        button->OnClick = [button, code = ToExitCode(value)] { ScreenOf(*button).Close(code); };
    else if (attribute == "open")
        button->OnClick = [this, id = std::string(value)] { _windows.OpenWindow(id); };
    else
        return false;
    return true;
}

void Interface::Tick(float) {
    _controls.Tick(_time.UnscaledElapsed());
}

void Interface::Draw(Engine::Canvas& canvas) {
    canvas.UseScreen();
    _controls.Resize(canvas.ScreenSize());
    _controls.Draw(canvas);
}

} // namespace Gui
