#pragma once

#include "engine/ui/Button.h"
#include "game/character/grades/CharacterGradeTierInfo.h"
#include "game/inventory/champ/panel/ChampTab.h"
#include "game/inventory/champ/recruit/RecruitmentRequirementsViewHandler.h"

namespace character {

class RecruitmentHowToPopup;
class RecruitmentProcessingPanel;
struct CraftResponse;

/// "Recruit" on the champ's screen: whether he is ready, what it costs, and the button that makes a new champ of it.
class RecruitmentInfo : public ChampTab {
public:
    Ref<SceneObject> banner;
    Ref<Label> characterName, statusText;
    /// In the place of the status as long as the next recruit is still to be earned.
    Ref<SceneObject> nextRecruitInfo;
    Ref<CharacterGradeTierInfo> nextRecruitTier;
    Ref<RecruitmentRequirementsViewHandler> requirementsViewHandler;
    Ref<Button> recruitButton, infoButton;
    Ref<RecruitmentHowToPopup> howToPopup;
    Ref<RecruitmentProcessingPanel> processingPanel;

    static Ref<ChampTab> Make(SceneObject& place);

    void Initialize(Ref<CharacterSpawner> spawner, const Item& champ, const std::string& triggerSource) override;
    void Reset() override;
    void OnCreated() override;

private:
    void ShowStatus();
    void OnRecruitClicked();
    void OnInfoClicked();
    void OnCharacterSelected(const Item& champ, bool initialSnap, bool prevCharacterSold);
    void OnNftCraftResponse(bool isSuccess, const std::shared_ptr<CraftResponse>& response);
    bool IsSelected() const;
    void OnRecruitSlotAdded() { isBannerNews_ = true; }

    Ref<CharacterSpawner> spawner_;
    Item champ_;
    /// Those before the one whose price is shown. A fetch may bring more.
    int shownRecruits_ = 0;
    std::string triggerSource_;
    /// The banner hops once when there is something new to recruit with.
    bool isBannerNews_ = true;
    Subscription selection_, answer_;
};

}
