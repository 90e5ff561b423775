#pragma once

#include "engine/controls/interactive/Link.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "screens/research/TechItem.h"
#include "screens/research/TechTreeLayout.h"

namespace Screens {

// One faction's technologies, joined to their requirements by curves. The player selects at most one of them.
class TechTreeView : public Gui::Widget {
public:
    TechTreeView(Form& form, std::string_view name);

    std::function<void()> OnSelectionChanged;

    // It begins at the tree's roots, with nothing selected.
    void Show(const GameDatabase::Faction& faction, const Player::Research& research);
    // Follows a research, and keeps the selection.
    void Refresh(const Player::Research& research);
    const Player::Technology* Selected() const;

private:
    struct LinkRow : Form {
        Engine::CurvedLink Curve{*this, "Curve"};
    };

    void ShowLinks(const Player::Research& research);

    Engine::ScrollView _scroll{*this, "Scroll"};
    Engine::ToggleGroup _content{*this, "Content"};
    Engine::List<LinkRow, Control> _links{*this, "Links"};
    Engine::List<TechItem, Control> _items{*this, "Items"};
    Engine::Text _emptyLabel{*this, "EmptyLabel"};

    std::vector<TechPlace> _places;
    Common::Vector2 _size;
};

} // namespace Screens
