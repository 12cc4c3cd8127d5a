/*
 * Builds a history row of the class that fits an entry. MakeRowFor() picks the class, MakeRow()
 * makes the tappable box and adds the component, and the matching FillRow() creates the labels and
 * containers and stores them in the row's fields. MakeHistoryRow() calls Show() last, because that
 * writes into these parts.
 */
#include "game/profile/history/HistoryRows.h"

#include "engine/ui/RawImage.h"
#include "engine/ui/Widgets.h"
#include "game/core/audio/ButtonAudio.h"
#include "game/profile/history/BullsEyeMatchHistoryUiEntity.h"
#include "game/profile/history/PendingMatchHistoryUIEntity.h"
#include "game/profile/history/PvpMatchHistoryUiEntity.h"
#include "game/profile/history/TournamentMatchHistoryUiEntity.h"
#include "game/ui/build/Build.h"

namespace profile {

namespace {

// FillFinished() stores this function as the row's rewardItemTemplate, so its signature has to
// match that field. The currency picture becomes text in front of the value, and one label holds
// both.
void AddAmount(SceneObject& container, const std::string& value, gameContent::RewardType type,
               const std::string& currency) {
    InlineTextSpriteData sprite;
    std::string picture = type == gameContent::RewardType::DepositCurrency ? sprite.GetFormat(currency)
                                                                           : sprite.ConvertStringToFormat(currency);
    WriteLine(container, picture + value, Normal, Tone::Gold());
}

/// Answers the line for fees and rewards.
SceneObject& AddTexts(HistoryRow& row) {
    SceneObject& texts = Share(Column(row.Owner(), {.gap = 2}));
    row.titleText = WriteLine(texts, "COMPLETED", 34);
    row.titleText->bold = true;
    row.subtitleText = WriteLine(texts, "", Small, Tone::Dim());
    SceneObject& amounts = Row(texts, {.gap = 8});
    Write(amounts, "Entry", Small, Tone::Dim())->wrapping = false;
    // Starts empty; HistoryRow::Show() hides it, and SetRefundTime() shows it again only for an
    // entry with a refund time.
    row.refundText = WriteLine(texts, "", Small, Tone::Gold());
    return amounts;
}

// The labels are passed by reference so that the new ones land directly in the row's fields. The
// fixed width keeps the figures of different rows in line.
void AddFigure(HistoryRow& row, Ref<Label>& value, Ref<Label>& title) {
    SceneObject& figure = FixSize(Column(row.Owner(), {.gap = 0, .align = Align::Center}), {110, -1});
    value = WriteLine(figure, "", Large);
    title = Write(figure, "", 22, Tone::Dim());
}

void FillFinished(MatchHistoryUIEntity& row) {
    SceneObject& amounts = AddTexts(row);
    // Stands beside the fee container; CreateEntryFees() shows it only when that container stays
    // empty.
    row.freeEntryText = WriteLine(amounts, "");
    row.entryFeeContainer = &Row(amounts);
    Spacer(amounts);
    row.rewardContainer = &Row(amounts, {.inset = 6, .color = Tone::Back()});
    row.rewardItemTemplate = &AddAmount;
    // loseColor isn't set here and keeps the white it has by default.
    row.winColor = Tone::Gold();
    row.abandonedColor = Tone::Bad();
}

void FillRow(PvpMatchHistoryUiEntity& row) {
    FillFinished(row);
    AddFigure(row, row.selfScore, row.selfScoreTitle);
    AddFigure(row, row.opponentScore, row.opponentScoreTitle);
}

void FillRow(TournamentMatchHistoryUiEntity& row) {
    FillFinished(row);
    AddFigure(row, row.selfScore, row.selfScoreTitle);
    AddFigure(row, row.selfRank, row.selfRankTitle);
}

void FillRow(BullsEyeMatchHistoryUiEntity& row) {
    FillFinished(row);
    AddFigure(row, row.selfScore, row.selfScoreTitle);
}

void FillRow(PendingMatchHistoryUIEntity& row) {
    row.pendingChallengerPic = &Icon(row.Owner(), "hourglass", 80)->Owner();
    row.opponentPic =
        FixSize(MakeWidget<RawImage>("Opponent", row.Owner())->Owner(), Vec2(80)).Add<OthersProfilePicUpdater>();
    row.entryFeeText = WriteLine(AddTexts(row), "", Normal, Tone::Gold());
    // The row has no field for this title, so its text is written here once. A solo row, for one,
    // writes its title in UpdateUserDetails().
    Ref<Label> title;
    AddFigure(row, row.scoreText, title);
    title->text = "Your Score";
    // The finished kinds hook up their own button in MatchHistoryUIEntity::OnCreated().
    row.Get<Button>()->onClick.Add(&row, &PendingMatchHistoryUIEntity::OnTapped);
}

template <class Kind>
Ref<HistoryRow> MakeRow(SceneObject& parent) {
    SceneObject& box = Row(parent, {.gap = 14, .inset = 18, .color = Tone::Card()});
    // The button has to be on the box before the component is added, because the row looks for it
    // on its own object.
    MakeTappable(box);
    Destroy(box.Get<ButtonAudio>()); // a row that leads nowhere is silent
    return box.Add<Kind>([](Kind& row) { FillRow(row); });
}

Ref<HistoryRow> MakeRowFor(SceneObject& parent, const UserMatchHistoryResponse& entry) {
    // Asked first because an entry can be both pending and of a tournament; such an entry gets the
    // tournament row.
    if (entry.IsTournamentHistory()) return MakeRow<TournamentMatchHistoryUiEntity>(parent);
    if (entry.IsAsyncPendingMatch()) return MakeRow<PendingMatchHistoryUIEntity>(parent);
    // The first summary is read only if there is one; an entry without players falls through to
    // the PvP row.
    bool isAlone = !entry.UserSummaries.empty() &&
                   entry.UserSummaries.front().PvpSessionType == battle::PvPSessionType::SINGLE_PLAY;
    return isAlone ? MakeRow<BullsEyeMatchHistoryUiEntity>(parent) : MakeRow<PvpMatchHistoryUiEntity>(parent);
}

}

Ref<HistoryRow> MakeHistoryRow(SceneObject& parent, HistoryRow::Entry entry) {
    AreaHue hue(AreaHue::Profile);
    // The entry must not be null. It is read here before the next line moves it into the row.
    Ref<HistoryRow> row = MakeRowFor(parent, *entry);
    row->Show(std::move(entry));
    return row;
}

}
