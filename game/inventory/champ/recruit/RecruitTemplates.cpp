// How the recruit tab looks.

#include "game/inventory/champ/recruit/RecruitmentHowToPopup.h"
#include "game/inventory/champ/recruit/RecruitmentInfo.h"
#include "game/inventory/champ/recruit/RecruitmentProcessingPanel.h"
#include "game/ui/build/Build.h"

namespace character {

// The objects come first and the component last, because the lambda has to fill in every part that
// the tab's methods use, such as the two buttons that OnCreated hooks up.
Ref<ChampTab> RecruitmentInfo::Make(SceneObject& place) {
    SceneObject& room = Grow(Column(place));
    SceneObject& banner = Column(room, {.gap = 4, .inset = 16, .color = Tone::Card()});
    SceneObject& middle = Grow(Column(room));
    SceneObject& card = Column(room, {.gap = 12, .inset = 20, .color = Tone::Card()});
    return room.Add<RecruitmentInfo>([&](RecruitmentInfo& info) {
        info.banner = &banner;
        SceneObject& top = Row(banner);
        info.characterName = Grow(WriteLine(top, "", Large));
        info.infoButton = SignButton(top, "?", Tone::Quiet());
        info.statusText = WriteLine(banner, "", Normal, Tone::Gold());
        SceneObject& next = Row(banner, {.gap = 16});
        Write(next, "UNLOCK NEXT RECRUIT:", Small, Tone::Dim());
        info.nextRecruitTier = CharacterGradeTierInfo::Make(next);
        info.nextRecruitInfo = &next;

        // The middle of the tab is handed over as the target that the icon of the recruit pass
        // flies to.
        info.requirementsViewHandler = RecruitmentRequirementsViewHandler::Make(card, &middle);
        info.recruitButton = Tappable(card, "RECRUIT A NEW CHAMP", Tone::Gold());
        info.processingPanel = RecruitmentProcessingPanel::Make(middle);
        // The panel puts the pass icon back through this handler, so it must be the same one that
        // the tab plays the flight on.
        info.processingPanel->requirementsViewHandler = info.requirementsViewHandler;
        // The middle is not in this list, since the panel itself lies in it and would vanish along
        // with it.
        info.processingPanel->disableOnRecruitAnimation = {&banner, &card};
        info.howToPopup = RecruitmentHowToPopup::Make(middle);
    });
}

}
