// The examples of docs/game.md.

#include "engine/text/Fill.h"
#include "game/api/UserCall.h"
#include "game/bi/BiEvent.h"
#include "game/bi/FakeStrellBi.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace core;
using namespace bi;
using namespace ui;

namespace {

struct Cup {
    std::string name;
    int fee = 0, prize = 0, openFrom = 0;
};
// OnAnswer reads cups from JSON and ServeCups writes them by these fields. ServeCups also fills a
// Cup by position, so the order in the struct matters too.
RECORD(Cup, name, fee, prize, openFrom)

/// One cup in the list.
class CupCard : public Component {
public:
    Ref<Label> name, prize;
    Ref<Button> join;

    void Show(const Cup& cup, int level) {
        // Keeps a copy, since the tap on the button comes later, when a filter may have changed
        // the list that the cup came from.
        cup_ = cup;
        name->text = cup.name;
        prize->text = Fill("Win <sprite=coin> {0}", cup.prize);
        // At level 7 a cup that opens from level 1 shows its fee, and one from level 12 shows a
        // lock with Level 12 and can't be tapped.
        join->interactable = level >= cup.openFrom;
        LabelOf(join)->text =
            join->interactable ? Fill("<sprite=coin> {0}", cup.fee) : Fill("<sprite=lock> Level {0}", cup.openFrom);
    }
    void OnCreated() override { join->onClick.Add(this, &CupCard::AskToJoin); }

private:
    void AskToJoin() {
        PopUp::Show({.type = PopUpTypes::YES_NO,
                     .heading = Fill("Join {0}?", cup_.name),
                     .message = Fill("The fee is <sprite=coin> {0}.", cup_.fee),
                     .yesString = "Join",
                     .noString = "Cancel",
                     .yesCallBack = [cup = cup_] { BiEvent("cup_joined", {{Str0, cup.name}}).Send(); }});
    }

    Cup cup_;
};

/// The cups that the server offers.
class CupsPanel : public Panel {
public:
    /// Answered by whoever keeps the player's experience.
    static inline Global<Query<int>> PlayerLevel;

    Ref<ListView> list;
    Ref<Toggle> openOnly;

    void OnCreated() override {
        Panel::OnCreated();
        // The saved choice is set silently and before the listener is added, so restoring it
        // neither saves it again nor filters a list that isn't set up.
        openOnly->SetSilently(ReaderWriter::GetData<bool>("open_cups_only"));
        openOnly->onChanged.Add(this, &CupsPanel::OnFilterChanged);
        list->Init(0, WhileAlive(this, [this](int index) { return CardAt(index); }));
    }
    void Show() override {
        Panel::Show();
        Fetch();
    }

private:
    void Fetch() { api::UserCall("events", "cups", "cups").Get(WhileAlive(this, &CupsPanel::OnAnswer)); }
    void OnAnswer(const api::NetworkResponse& answer) {
        // Code 0 means that no answer came at all, which is worth another try; other failures only
        // get a message. In both cases the cups from before stay as they are.
        if (answer.responseCode == 0) return CommonPopUps::AskToRetry(WhileAlive(this, &CupsPanel::Fetch));
        if (!answer.isSuccess) return CommonPopUps::ShowSomethingWentWrong();
        cups_ = FromJson<std::vector<Cup>>(answer.data);
        Filter();
    }
    void OnFilterChanged(bool on) {
        ReaderWriter::SaveData("open_cups_only", on);
        Filter();
    }
    void Filter() {
        // Starts from the full list each time, so that unticking the box brings the hidden cups
        // back. CardAt indexes shown_ without a check, so the list's count has to follow each
        // change of it.
        shown_ = cups_;
        if (openOnly->Value()) std::erase_if(shown_, [](const Cup& cup) { return cup.openFrom > Level(); });
        list->SetCount(static_cast<int>(shown_.size()));
        // Another set of cups may have the same count, so the rows are refreshed as well.
        list->Refresh();
    }
    Ref<ListItem> CardAt(int index) {
        auto item = list->NewItem(LongListItem);
        item->Get<CupCard>()->Show(shown_[index], Level());
        return item;
    }
    // Level 1 holds while nobody answers PlayerLevel.
    static int Level() { return (*PlayerLevel)().value_or(1); }

    std::vector<Cup> cups_, shown_;
};

void FillCupCard(SceneObject& row) {
    // Builds the parts of a row with empty texts, which CupCard::Show fills for each cup. The
    // references are set in this callback because OnCreated already needs join.
    row.Add<CupCard>([&](CupCard& card) {
        Icon(row, "trophy", 90);
        SceneObject& texts = Grow(Column(row, {.gap = 4}));
        card.name = WriteLine(texts, "", Large);
        card.prize = Write(texts, "", Normal, Tone::Gold());
        card.join = Tappable(row, "", Tone::Good());
    });
}

void FillCupsPanel(CupsPanel& panel, Page& page) {
    // The balance and the tabs below are fixed sample content. OnCreated of the panel needs
    // openOnly and list, so both must be set in this function.
    Pill(page.header, "<sprite=coin> 12,450");
    panel.openOnly = CheckBox(page.body, "Only what I can play");
    panel.list = LongList(page.body, {.itemHeight = 140}, FillCupCard);
    // The first entry is spelled out as a pair because the type of the whole list is deduced from
    // it.
    for (auto [picture, name] : {std::pair("home", "Home"), {"events", "Cups"}, {"shop", "Shop"}})
        Tab(page.footer, picture, name);
}

void RegisterCups() {
    RegisterPanel<CupsPanel>(PanelType::TournamentLobbyPanel, "panels/cups", {.title = "Cups", .back = true},
                             FillCupsPanel);
}

// A signed-in player at level 7 with the cups panel registered and the analytics recorded. The
// members below are set up before the constructor's body runs, so PlayerLevel has its answer by
// the time a panel can ask. No cups are served until a test calls ServeCups.
class Cups : public SignedInPlayer {
protected:
    Cups() {
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        RegisterCups();
        // In place of its row in the settings.
        (*ContentPanelLookup::panelsLookup)[PanelType::TournamentLobbyPanel] = std::string("panels/cups");
    }
    void ServeCups() {
        app.web.On("GET", "*/cups",
                   {.status = 200,
                    .body = WriteJson(std::vector<Cup>{{"Masters", 900, 9000, 30},
                                                       {"Sunrise Cup", 50, 500, 1},
                                                       {"Owl Night", 400, 4000, 12},
                                                       {"The Golden Serve Invitational Open", 12500, 250000, 5}})});
    }

    Subscription level = CupsPanel::PlayerLevel->Add([] { return 7; });
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
};

}

TEST_F(Cups, APlayerJoinsOneThatIsOpenToHim) {
    ServeCups();
    PanelManager::ShowContentPanel(PanelType::TournamentLobbyPanel);
    ExpectNoScreenFaults("cups");
    TapButton("Only what I can play");
    app.Run(0.1);
    EXPECT_FALSE(LabelReading("Masters"));
    // Finds the button by its fee, which belongs to Sunrise Cup.
    TapButton("50");
    ExpectNoScreenFaults("cups-join");
    TapButton("Join");
    EXPECT_THAT(analytics->Sent(), testing::Contains("cup_joined str_field0=Sunrise Cup"));
}

TEST_F(Cups, ComeOnceTheNetworkIsBackAndKeepTheirFilter) {
    // Saved before the panel exists, since the panel reads it when it is created.
    ReaderWriter::SaveData("open_cups_only", true);
    PanelManager::ShowContentPanel(PanelType::TournamentLobbyPanel);
    // Nothing serves the cups yet, so the request ends with code 0 and the panel offers Retry,
    // which calls Fetch again.
    app.Run(1);
    ServeCups();
    TapButton("Retry");
    app.Run(1);
    EXPECT_TRUE(LabelReading("Sunrise Cup"));
    EXPECT_FALSE(LabelReading("Masters"));
}
