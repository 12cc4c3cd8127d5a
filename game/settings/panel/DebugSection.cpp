/*
 * Builds the testers' rows of input and button, and carries out what they ask for. The four credit
 * buttons meet in Add, which parses the amount, sends it to the wallet and lets TellOutcome show
 * the result in place of the row for two seconds. The skill rating is set directly, while a change
 * of environment wipes the stored data and quits the game.
 */
#include "game/settings/panel/DebugSection.h"

#include "engine/text/Parse.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/TrueSkill.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace settings {

using wallet_and_xp::UserWalletUseCase;

namespace {

constexpr double FeedbackSeconds = 2;
constexpr int LastEnvironment = 6;

// Keeps exactly one of the two visible, so that the feedback takes the row's place.
void ShowFeedback(const DebugSection::Credit& credit, bool show) {
    SetVisible(credit.feedback, show);
    SetVisible(credit.rowContainer, !show);
}

}

Ref<DebugSection> DebugSection::Make(SceneObject& column) {
    return column.Add<DebugSection>([&](DebugSection& section) {
        auto field = [&](const char* hint, const char* action, void (DebugSection::*handler)()) {
            SceneObject& row = Row(column, {.gap = 16, .inset = 8});
            Ref<InputField> input = Grow(TextField(row, hint));
            FixSize(Tappable(row, action), {260, -1})->onClick.Add(&section, handler);
            return input;
        };
        auto credit = [&](const char* action, void (DebugSection::*handler)()) {
            Ref<InputField> input = field("Amount", action, handler);
            // The input's parent is the row, so hiding it removes field and button together. The
            // extra 16 is twice the row's inset of 8.
            return Credit{input->Owner().Parent(), input, FixSize(Write(column, "", Large), {-1, Touchable + 16})};
        };
        // The order must follow Currency, which is the index: Virtual is 2, so Add reads the third
        // row here and the third entry of its types.
        section.credits = {credit("Add tickets", &DebugSection::OnDebugAddTicketCurrency),
                           credit("Add seasonal", &DebugSection::OnDebugAddSeasonalCurrency),
                           credit("Add coins", &DebugSection::OnDebugAddVirtualCurrency),
                           credit("Add cash", &DebugSection::OnDebugAddRealCurrency)};
        section.trueSkillInput = field("Rating", "Set skill", &DebugSection::OnDebugSetTrueSkill);
        section.envChangeInput = field("1 to 6", "Set servers", &DebugSection::OnDebugEnvChangeClicked);
    });
}

// Brings the rows back even where TellOutcome hasn't reached its last step.
void DebugSection::HideFeedback() {
    for (const Credit& credit : credits) ShowFeedback(credit, false);
}

void DebugSection::Add(Currency currency) {
    std::optional<int32_t> amount = Parse<int32_t>(credits[currency].input->Text());
    if (!amount) return;
    auto tell = WhileAlive(this, [this, currency](bool success) {
        // The answer may come after the panel was closed; then no routine is started and the
        // result isn't shown.
        if (ActiveAndEnabled()) StartRoutine(TellOutcome(credits[currency], success));
    });
    // Must return before the lookup below: Real is 3, and types has entries for 0 to 2.
    if (currency == Real) return UserWalletUseCase::Instance()->DebugAddRealCurrency(*amount, tell);
    const GameConfigManager& game = **GameConfigManager::Instance;
    const std::string types[] = {game.GetTicketCurrency(), game.GetSeasonalCurrencyKey(), game.GetVirtualCurrency()};
    UserWalletUseCase::Instance()->DebugAddVirtualCurrency(*amount, types[currency], tell);
}

Routine DebugSection::TellOutcome(Credit credit, bool success) {
    credit.feedback->text = success ? "SUCCESS" : "SOME ERROR OCCURED";
    ShowFeedback(credit, true);
    co_await Seconds(FeedbackSeconds);
    ShowFeedback(credit, false);
}

void DebugSection::OnDebugSetTrueSkill() {
    if (auto skill = Parse<float>(trueSkillInput->Text())) wallet_and_xp::TrueSkill::SetDebug(*skill);
}

void DebugSection::OnDebugEnvChangeClicked() {
    // Text that isn't a number becomes 0, which the range check turns away.
    int environment = Parse<int32_t>(envChangeInput->Text()).value_or(0);
    if (environment < 1 || environment > LastEnvironment) return;
    // Comes before the new value is stored, or it would delete that too.
    ReaderWriter::DeleteAll();
    ReaderWriter::SetInt(Constant::TEMP_ENV, environment);
    DeviceUtils::Quit();
}

}
