/*
 * Builds the object trees of three panels in code and hands their parts to the components that run
 * them. RegisterPanels ties each maker or filler to a template name. The makers leave most texts
 * empty, because the components write them when shown. Lines and rules are made once as inactive
 * templates inside the boxes that later hold their copies.
 */
#include "game/wallet_and_xp/screens/Screens.h"

#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/screens/DeductionBreakupPopup.h"
#include "game/wallet_and_xp/screens/StarterPackPopup.h"
#include "game/wallet_and_xp/screens/TicketInfoPopUp.h"

namespace wallet_and_xp {

namespace {

/// A line of text that code moves about.
Ref<Label> LooseLine(SceneObject& parent, float size, Color color, Vec2 anchor, Vec2 room, Vec2 place) {
    Ref<Label> label = WriteLine(parent, "", size, color);
    label->alignment = Align::Center;
    Pin(label->Owner(), anchor, room);
    // With the pivot equal to the anchor, place is the distance between that point of the parent
    // and the same point of the label. An anchor of {0, 0.5} and a place of {70, 26} puts the
    // label's left edge 70 from the parent's left edge.
    label->GetRect().pivot = anchor;
    label->GetRect().anchoredPosition = place;
    return label;
}

void FillOffer(StarterPackPopup& popup, SceneObject& body) {
    popup.titleImage = Icon(Centered(body), "gift", 170);
    popup.starterSprite = NamedPicture("gift");
    popup.staticSprite = NamedPicture("cash");
    // The order counts: a sale's one-digit title is the index here, so "0" shows the fire and "2"
    // the crown.
    popup.titleDynamicSprites = {NamedPicture("fire"), NamedPicture("confetti"), NamedPicture("crown")};
    SceneObject& bonus = FixSize(Row(body), {-1, 90});
    popup.coinProp = &Pin(Icon(bonus, "coin", 80)->Owner(), {0, 0.5f}, Vec2(80));
    // StarterPackPopup keeps this place for the starter offer, where the coin stands on the left,
    // and sets x to 0 for other products.
    popup.bonusText = LooseLine(bonus, Title, Tone::Gold(), {0.5f, 0.5f}, {490, 90}, {45, 0});
    popup.subBonusText = Write(body, "");
    SceneObject& timer = Centered(body);
    popup.timerHolder = &timer;
    Icon(timer, "clock");
    popup.timerText = Pill(timer, "", Tone::Back());
}

void FillDepositButton(StarterPackPopup& popup, SceneObject& parent) {
    constexpr float Margin = 70, Width = 448;
    // The button is 448 + 2 * 70 = 588 wide, which leaves the margin on both sides of its texts
    // and divider.
    Ref<Button> deposit = FixSize(Tappable(parent, "", Tone::Gold()), {Width + 2 * Margin, 130});
    deposit->onClick.Bind(Ref(&popup), &StarterPackPopup::DepositPressed);
    SceneObject& box = deposit->Owner();
    // The label that came with the button makes way for two loose ones, which the popup can place
    // and hide separately.
    DestroyNow(&LabelOf(deposit)->Owner());
    popup.buttonDepositText = LooseLine(box, Large, Tone::Ink(), {0, 0.5f}, {Width, 56}, {Margin, 26});
    popup.dividerBar = &Pin(Divider(box), {0.5f, 0.5f}, {Width, 2}, {0, -8});
    popup.buttonBonusText = LooseLine(box, Normal, Tone::Ink(), {0, 0.5f}, {Width, 42}, {Margin, -34});
}

Ref<SceneObject> MakeStarterPack() {
    PopupCard card = MakeCard("StarterPackPopup", {.title = "Offer", .close = true});
    // The popup's OnCreated reads the places of bonusText and buttonDepositText, so both labels
    // must be set by then.
    card.root.Add<StarterPackPopup>([&](StarterPackPopup& popup) {
        popup.type = PanelType::StarterPackPopup;
        popup.mainPanel = &card.content;
        popup.title = card.title;
        popup.anim = Animate(card);
        FillOffer(popup, card.body);
        FillDepositButton(popup, card.buttons);
        // CancelPressed is bound before Dismiss because it returns at once when the popup is no
        // longer showing, and the cancel would then go unreported.
        card.close->onClick.Bind(Ref(&popup), &StarterPackPopup::CancelPressed);
        card.close->onClick.Bind(Ref(&popup), &StarterPackPopup::Dismiss);
    });
    return &card.root;
}

SceneObject& MakeLine(SceneObject& parent) {
    SceneObject& row = Row(parent);
    // The template stays inactive; UpdateUI activates the copies.
    row.SetActive(false);
    row.Add<BreakupEntity>([&](BreakupEntity& line) {
        line.infoLabel = Grow(WriteLine(row, ""));
        line.vcGO = &Icon(row, "coin")->Owner();
        line.vcQelCoin = &Icon(row, "QEL")->Owner();
        line.costLabel = WriteLine(row, "", Large, Tone::Gold());
    });
    return row;
}

SceneObject& MakeRule(SceneObject& parent) {
    SceneObject& row = Row(parent);
    row.SetActive(false);
    row.Add<RulesEntity>([&](RulesEntity& rule) {
        rule.verticalLayoutGroup = row.Get<LayoutGroup>();
        rule.bulletLabel = WriteLine(row, "", Normal, Tone::Gold());
        // The bullet starts at 44 and is 50 wide, so it ends at 94, inside the left padding of 102
        // that a numbered rule gets. An unnumbered rule has a padding of 44 and starts where the
        // bullet would.
        rule.bulletGO = &Pin(rule.bulletLabel->Owner(), {0, 1}, {50, 36}, {44, 0});
        rule.rulesLabel = Write(row, "");
    });
    return row;
}

void FillBreakup(DeductionBreakupPopup& popup, Page& page) {
    SceneObject& fee = Column(page.body, {.gap = 20, .inset = 28, .color = Tone::Card()});
    popup.breakupRT = &Column(fee, {.gap = 16});
    popup.totalRT = &Column(fee, {.inset = 20, .color = Tone::Back()});
    Write(page.body, "Rules", Large);
    popup.rulesRT = &List(page.body, {.gap = 24});
    popup.breakupEntityTemplate = &MakeLine(*popup.breakupRT);
    popup.rulesEntityTemplate = &MakeRule(*popup.rulesRT);
    popup.rebuildRTs = {popup.breakupRT, popup.totalRT, popup.rulesRT};
    Grow(Tappable(page.footer, "Confirm", Tone::Good()))
        ->onClick.Bind(Ref(&popup), &DeductionBreakupPopup::OnConfirmClick);
}

void FillTicketInfo(TicketInfoPopUp& popup, Page& page) {
    SceneObject& card = Column(page.body, {.gap = 28, .inset = 40, .color = Tone::Card(), .align = Align::Center});
    Icon(Centered(card), "ticket", 220);
    Write(card, "Tickets let you enter events. Use yours before the season ends.");
    Write(card, "This season's tickets expire in", Normal, Tone::Dim());
    popup.timer = WriteLine(card, "", Title, Tone::Gold());
    Spacer(page.body);
}

}

void RegisterPanels() {
    // This one is a card with its own maker, while the other two only fill the body and footer of
    // a page.
    Templates::Register("panels/starter_pack", &MakeStarterPack);
    RegisterPanel<DeductionBreakupPopup>(PanelType::DeductionBreakupPopup, "panels/deduction_breakup",
                                         {.title = "Your Entry", .back = true}, FillBreakup);
    RegisterPanel<TicketInfoPopUp>(PanelType::TicketInfoPanel, "panels/ticket_info", {.title = "Tickets", .back = true},
                                   FillTicketInfo);
}

}
