#include "screens/quests/DescriptionPanel.h"

#include "gui/LastDevice.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/quests/UserInteraction.h"

namespace Screens {

void DescriptionPanel::Show(const Quests::UserInteraction& interaction, const Gui::LastDevice& device) {
    SetActive(!interaction.Message.empty());
    _message.Set(device.TextFor(interaction.Message, Texts()));
    _scroll.SetPosition(Engine::Axis::Vertical, 0);

    const bool hasSpeaker = !interaction.CharacterName.empty();
    _portrait.SetActive(hasSpeaker);
    _characterName.SetActive(hasSpeaker);
    if (!hasSpeaker) return;

    const auto avatar = Resources().GetSprite(interaction.CharacterAvatar);
    _characterName.Set(Texts().GetString(interaction.CharacterName));
    _avatar.Set(avatar);
    _unknownAvatar.SetActive(!avatar);
}

} // namespace Screens
