#include "editor/model/CommandList.h"

#include "editor/model/ShipEditorModel.h"

namespace ShipEditor {

EditCommand InstallComponentCommand(ShipEditorModel& editor, ShipElementType element, Cell position,
                                    const Constructor::ComponentInfo& info, ComponentSettings settings) {
    const auto install = [=, &editor] { return editor.TryInstallComponent(element, position, info, settings); };
    const auto remove = [=, &editor] {
        const auto* layout = editor.Layout(element);
        const auto component = layout ? layout->FindComponent(position, info) : nullptr;
        if (component) editor.RemoveComponent(component);
        return component != nullptr;
    };
    return {element, install, remove};
}

EditCommand RemoveComponentCommand(ShipEditorModel& editor, const ComponentHandle& component) {
    const auto remove = [=, &editor] {
        editor.RemoveComponent(component);
        return true;
    };
    const auto install = [=, &editor] {
        return editor.TryInstallComponent(component->Location, component->Position, component->Info,
                                          component->Settings);
    };
    return {component->Location, remove, install};
}

bool CommandList::TryExecute(EditCommand command) {
    if (!command.TryExecute()) return false;
    _commands.push_back(std::move(command));
    DataChanged.Fire();
    return true;
}

void CommandList::Undo() {
    if (_commands.empty()) return;
    const auto command = std::move(_commands.back());
    _commands.pop_back();
    DataChanged.Fire();
    command.TryRollback();
}

void CommandList::Clear() {
    _commands.clear();
    DataChanged.Fire();
}

void CommandList::Clear(ShipElementType element) {
    std::erase_if(_commands, [element](const EditCommand& command) { return command.Element == element; });
    DataChanged.Fire();
}

} // namespace ShipEditor
