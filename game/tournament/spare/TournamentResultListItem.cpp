/*
 * Fills one place of the standings with a player's result or with the look of an open place.
 * Initialize copies the result, writes name, state, winnings and place number, then calls the
 * FinalInitialize hook and turns the row on. The helpers read that copy, so it is set before they
 * run. The first rows and the own one ask for their picture at once; the others wait until
 * ScrollUpdated finds them in sight.
 */
#include "game/tournament/spare/TournamentResultListItem.h"

#include "engine/text/Strings.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/text/StringExtensions.h"
#include "game/core/utilities/Utility.h"
#include "game/tournament/Standings.h"
#include "game/tournament/prizes/PrizeSums.h"
#include "game/ui/theme/UIGradient.h"
#include "game/ui/widgets/PinnedSelfList.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace tournament {

using wallet_and_xp::WalletUtility;

namespace {

constexpr const char* Searching = "Searching...";
/// So many places are in sight from the start.
constexpr int FirstPictures = 8;

}

void TournamentResultListItem::Initialize(const AsyncTournamentResult* tournamentResult, int placeIndex,
                                          Ref<Rect> itsViewPort, bool isAsyncWin, bool isPodium) {
    m_tournamentResult = tournamentResult ? std::optional(*tournamentResult) : std::nullopt;
    viewPort = itsViewPort;
    loadPicture = tournamentResult != nullptr;
    isGotTheRank = tournamentResult && tournamentResult->Rank != AsyncTournamentResult::NoRank;
    SetVisible(unknownPlayerImage, !tournamentResult);
    SetVisible(profilePicture, tournamentResult != nullptr);
    tournamentResult ? ShowPlayer(placeIndex) : ShowEmptyPlace(placeIndex);
    // ShowWinnings reads the stored result, so it is skipped for an open place, whose dashes
    // ShowEmptyPlace has written.
    bool hasBonus = tournamentResult && ShowWinnings(isPodium);
    // CleanUp hides this label, so a row that is filled again has to turn it back on.
    SetVisible(winnings, true);

    int place = tournamentResult ? tournamentResult->Rank : placeIndex + 1;
    // A player without a rank gets "-", and so does an open place where everybody can win.
    // Otherwise an open place with index 4 shows 5. Rank 2 is an ordinal beside a podium and a
    // plain 2 without one; rank 4 is plain in both.
    bool isNumbered = isGotTheRank || (!tournamentResult && !isAsyncWin);
    bool isOrdinal = !isAsyncWin && place <= MAX_PODIUM_PLAYER;
    placeText->text = !isNumbered ? "-" : isOrdinal ? Utility::GetOrdinalString(place) : ToText(place);
    // The hook comes after the texts, so a subclass can replace them, as the podium does with the
    // score.
    FinalInitialize(place, hasBonus);
    Owner().SetActive(true);
}

void TournamentResultListItem::ShowPlayer(int placeIndex) {
    const AsyncTournamentResult& line = *m_tournamentResult;
    // Labels read tags, as LabelledScore shows, so a name's own tags are taken out before they can
    // change the row.
    userName->text = line.UserModel ? StripTags(line.UserModel->UserName.Str()) : "";
    // The index counts from 0, so this covers the first eight rows. The own row doesn't wait for
    // scrolling, wherever it stands.
    if (placeIndex < FirstPictures || IsOwn(line)) LoadProfilePicture();
    if (isGotTheRank) Paint(placeIndex);
    score->text = StateText();
}

void TournamentResultListItem::ShowEmptyPlace(int placeIndex) {
    userName->text = Searching;
    winnings->text = noRewardString;
    score->text = placeIndex < MAX_PODIUM_PLAYER ? "--" : LabelledScore("--");
    Paint(placeIndex);
}

std::string TournamentResultListItem::StateText() const {
    using enum battle::PlayerState;
    switch (m_tournamentResult->State) {
        case MATCHED:
            return "Matched";
        case PLAYING:
            return "Still Playing...";
        case ABANDONED:
            return "Abandoned";
        case DISCONNECTED:
            return "Disconnected";
        case ENDED:
            // Up to rank 3 the text stays empty; the podium's subclass writes the score itself.
            return m_tournamentResult->Rank <= MAX_PODIUM_PLAYER ? "" : LabelledScore(GetScore());
    }
    return Searching;
}

std::string TournamentResultListItem::LabelledScore(const std::string& value) const {
    return Fill("<size=-8>{0}</size> {1}", StringExtensions::FormatUsingFont("Score:", scoreLabelFont), value);
}

std::string TournamentResultListItem::GetScore() const {
    return m_tournamentResult ? ScoreText(*m_tournamentResult) : "";
}

// The answer becomes hasBonusReward and so sets the height of a podium step. On a podium the parts
// stand on separate lines, elsewhere they are joined by " + ".
bool TournamentResultListItem::ShowWinnings(bool isPodium) {
    PrizeSums won = PrizeSums::Of(m_tournamentResult->RealReward, m_tournamentResult->VirtualRewards);
    std::string text = battle::BattleUtility::GetRewardText(won.cash, won.tickets, won.coins, won.bonus, true,
                                                            isPodium ? "\n" : " + ", "", &currencySpriteData, true);
    winnings->text = text.empty() || text == "-" ? noRewardString : text;
    // Besides the summed text, each virtual reward goes to a label of its own kind: tickets to
    // one, other currencies to the other. What is shown here stays on until CleanUp.
    for (const gameContent::VirtualEntryFee& prize : m_tournamentResult->VirtualRewards) {
        bool isTickets = prize.CurrencyType == GameConfigManager::Instance->GetTicketCurrency();
        const Ref<Label>& label = isTickets ? ticketWinnings : virtualWinnings;
        SetText(label, WalletUtility::ConvertPrizeToString(prize.AmountValue(), false, WalletUtility::USD_CURRENCY,
                                                           true, true));
        SetVisible(label, true);
        SetVisible(isTickets ? ticketHolder : virtualHolder, true);
    }
    return won.bonus > 0;
}

void TournamentResultListItem::Paint(int placeIndex) {
    auto gradient = Get<UIGradient>();
    // With three colours, index 3 and beyond keep the ground they were built with.
    if (!gradient || placeIndex >= std::ssize(placeColors)) return;
    gradient->m_color1 = placeColors[placeIndex].bgGradientTop;
    gradient->m_color2 = placeColors[placeIndex].bgGradientBottom;
}

void TournamentResultListItem::CleanUp() {
    for (const auto& label : {winnings, bonusWinnings, virtualWinnings, ticketWinnings}) SetVisible(label, false);
    for (const auto& holder : {virtualHolder, ticketHolder}) SetVisible(holder, false);
}

void TournamentResultListItem::ScrollUpdated() {
    // One corner in sight is enough. The flag is tested first, which spares rows that have already
    // asked the geometry.
    if (loadPicture && CornersInSight(*this, viewPort) > 0) LoadProfilePicture();
}

void TournamentResultListItem::LoadProfilePicture() {
    // Cleared even if the line has no user, so such a row isn't tried again at every scroll.
    // Initialize sets it anew.
    loadPicture = false;
    if (m_tournamentResult && m_tournamentResult->UserModel)
        profilePicture->SetPic(m_tournamentResult->UserModel->ProfileImage.Str(), false);
}

}
