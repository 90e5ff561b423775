#pragma once

#include "common/Signal.h"
#include "editor/model/ComponentModel.h"

#include <functional>
#include <vector>

namespace ShipEditor {

class ShipEditorModel;

// One step of editing that can be taken back. Both directions say whether they have worked.
struct EditCommand {
    ShipElementType Element;
    std::function<bool()> TryExecute;
    std::function<bool()> TryRollback;
};

EditCommand InstallComponentCommand(ShipEditorModel& editor, ShipElementType element, Cell position,
                                    const Constructor::ComponentInfo& info, ComponentSettings settings);
EditCommand RemoveComponentCommand(ShipEditorModel& editor, const ComponentHandle& component);

// What the undo button takes back: single components that were installed or removed. The steps refer to places in the
// layouts, so whoever changes many components at once clears the list.
class CommandList {
public:
    Common::Event<> DataChanged;

    bool IsEmpty() const { return _commands.empty(); }

    bool TryExecute(EditCommand command); // one that fails is not kept
    void Undo();                          // a step that can't be taken back any more is dropped all the same
    void Clear();
    void Clear(ShipElementType element);

private:
    std::vector<EditCommand> _commands;
};

} // namespace ShipEditor
