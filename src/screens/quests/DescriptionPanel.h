#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Groups.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/widgets/Widget.h"

namespace Gui {
class LastDevice;
}
namespace Quests {
struct UserInteraction;
}

namespace Screens {

// What a quest has to say, beside the portrait of whoever says it.
class DescriptionPanel : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Quests::UserInteraction& interaction, const Gui::LastDevice& device);

private:
    Engine::Column _portrait{*this, "Portrait"};
    Engine::Picture _avatar{*this, "CharacterAvatar"};
    Engine::Picture _unknownAvatar{*this, "UnknownAvatar"};
    Engine::Text _characterName{*this, "CharacterName"};
    Engine::ScrollView _scroll{*this, "MessageScroll"};
    Engine::Text _message{*this, "MessageText"};
};

} // namespace Screens
