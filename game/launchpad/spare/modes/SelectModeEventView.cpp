/*
 * Fills the open, locked and closed views of an event widget. The shared base switches a view's
 * container and runs its timer line, which shows either entries used or time left. Show starts the
 * countdown and Hide stops it, so a view that has been put away doesn't go on writing. The locked
 * view adds the reason for the lock, as a line of text or, for a character level, as a grade and
 * tier.
 */
#include "game/launchpad/spare/modes/SelectModeEventView.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/grades/CharacterGradeTierInfo.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

using battle::BattleUtility;
using gameContent::EventLockData;
using gameContent::LockType;

namespace {

// Gives the line for one kind of lock. CHARACTER_LEVEL has no case because the locked view handles
// it apart, and kinds without a case give an empty text.
std::string RequirementText(gameContent::BattleEvent& event, LockType kind, InlineTextSpriteData& levelSprite) {
    switch (kind) {
        case LockType::XP:
            return Fill("{0} Level {1}", levelSprite.GetFormat(), event.GetUnlockLevel());
        case LockType::GENESIS_NFT:
            return "Genesis NFT Req";
        case LockType::NFT:
            return "NFT Req";
        case LockType::NFT_TRAIT: {
            std::vector<std::string> styles = event.GetNFTtraitRequired();
            // Names just the first style, even when the event accepts several.
            return styles.empty() ? "" : Fill("{0} Req", styles.front());
        }
        case LockType::CHAMP_GENERATION:
            // The lookup by kind finds an entry because the caller took this kind from the event's
            // own list of locks.
            return Fill("Gen {0} Req", event.GetUnlockDataByLockType(kind)->UnlockLevel);
        default:
            return "";
    }
}

}

void SelectModeEventView::Show(const EventPtr& battleEvent) {
    viewContainer->SetActive(true);
    UpdateTimer(battleEvent);
}

void SelectModeEventView::Hide() {
    countdown_.Stop();
    SetVisible(viewContainer, false);
}

void SelectModeEventView::UpdateTimer(const EventPtr& battleEvent) {
    // An event with an entry limit uses the timer's label for its count, for example "Entries
    // 3/5", and shows it even when HideTimerOnEvent is set.
    bool countsEntries = battleEvent->maxEntryCount > 0;
    if (countsEntries)
        eventTimerText->text = Fill("Entries {0}/{1}", battleEvent->entryFeeIndex, battleEvent->maxEntryCount);
    DisplayTimer(countsEntries || !HideTimerOnEvent);
    // The callback holds its own copy of the event pointer, which keeps the event alive while the
    // countdown runs.
    countdown_.Start(*widget, battleEvent, [this, battleEvent, countsEntries](const EventCountdown::Tick& tick) {
        if (countsEntries) return;
        // A tick can hide the timer but doesn't bring it back; that takes another UpdateTimer or
        // DisplayTimer.
        if (tick.text.empty() || !EventCountdown::MayShow(*battleEvent, tick.text)) return DisplayTimer(false);
        eventTimerText->text = eventTimerTextSpriteData.GetFormat() + " " + tick.text;
    });
}

void SelectModeEventOpenView::SetEntryFeeAmount(const EventPtr& battleEvent) {
    entryFeeAmountText->text = !battleEvent ? "Free"
                               : battleEvent->MaxAttemptExpired()
                                   ? "No Entry Left"
                                   : BattleUtility::GetEntryFeeText(*battleEvent, &entrySpriteData);
}

void SelectModeEventClosedView::SetEntryFeeAmount(const EventPtr& battleEvent) {
    entryFeeAmountText->text = battleEvent ? BattleUtility::GetEntryFeeText(*battleEvent, &currencySpriteData) : "Free";
}

void SelectModeEventLockedView::Show(const EventPtr& battleEvent) {
    SelectModeEventView::Show(battleEvent);
    const auto& locks = battleEvent->EventLockDataList;
    // The first unmet lock in the list decides what is shown, so the order of the list matters
    // when several are unmet. If all are met, the text stays empty.
    auto unmet = std::ranges::find(locks, false, &EventLockData::IsUnlocked);
    bool isChampLevel = unmet != locks.end() && unmet->LockTypeEnum == LockType::CHARACTER_LEVEL;
    SetVisible(requirements, !isChampLevel);
    SetVisible(tierRequirementInfo, isChampLevel);
    // The unlock level is turned into an absolute tier one lower: level 8 is passed on as 7.
    if (isChampLevel) return ShowChampLevel(battleEvent->GetCharacterUnlockLevel() - 1);
    requirements->text =
        unmet == locks.end() ? "" : RequirementText(*battleEvent, unmet->LockTypeEnum, currencySpriteData.cpSpriteData);
}

void SelectModeEventLockedView::ShowChampLevel(int absoluteTier) {
    characterRequirementText->text = "Character Req";
    // The grade and tier display is optional; without it the line of text above stands alone.
    if (!tierRequirementGradeTierInfo) return;
    const auto& grades = character::CharacterModelInfo::Instance()->GradeLevelMappingData;
    tierRequirementGradeTierInfo->Initialize(grades.GetTierFromAbsoluteTier(absoluteTier, false),
                                             grades.GetGradeFromAbsoluteTier(absoluteTier, false),
                                             grades.GetMaxGrade(false), false);
}

}
