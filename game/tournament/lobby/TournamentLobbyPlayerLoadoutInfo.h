#pragma once

#include "engine/render/Texture.h"
#include "engine/ui/Button.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/gameContent/events/EventModeSelectData.h"
#include "game/gear/GearSlotView.h"

namespace tournament {

/// The card of the champ with which the player would enter, and of its gear. A tap asks for the champ screen.
class TournamentLobbyPlayerLoadoutInfo : public Component {
public:
    Ref<Image> characterImage;
    Ref<Button> cardButton;
    std::shared_ptr<Texture> loadingTexture;
    std::vector<Ref<character::CharacterInfoAttributeView>> characterAttributeViews;
    std::vector<Ref<inventory::GearSlotView>> gearSlots;
    /// Lies over the card.
    Ref<SceneObject> disableCardUI;
    // These may be absent.
    /// Takes the picture's place when the champ doesn't suit the event.
    Ref<Image> characterImageBlocker;
    Ref<Label> loadoutTitleText;
    Ref<character::CharacterGradesInfo> gradesInfo;

    void Initialize(std::shared_ptr<launchpad::EventModeSelectData> eventModeData);
    void Reset();
    void SetBackgroundImage();
    void EnableCard() { disableCardUI->SetActive(false); }
    void DisableCard() { disableCardUI->SetActive(true); }

    /// Empty when the champ has no picture.
    virtual std::string GetCardBackgroundUrl(bool allowLocalRender, bool useTransparentImage) const;

private:
    void UpdateGearSlotData();

    std::shared_ptr<character::CharacterModelInfoData> characterInfoData_;
    std::shared_ptr<launchpad::EventModeSelectData> eventModeData_;
    Subscription taps_, filteredClosed_, unfilteredClosed_;
};

}
