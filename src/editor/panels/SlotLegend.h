#pragma once

#include "editor/panels/EditorPanel.h"
#include "engine/controls/display/Text.h"

namespace ShipEditor {

// Explains the letters on the ship's weapon cells.
class SlotLegend : public EditorPanel {
public:
    SlotLegend(Engine::Form& form, std::string_view name, Engine::Context& context);

private:
    void Refresh() override;
    bool IsOnShip(char32_t letter) const;

    const GameDatabase::Database& _database;
    Engine::Text _text{*this, "Text"};
};

} // namespace ShipEditor
