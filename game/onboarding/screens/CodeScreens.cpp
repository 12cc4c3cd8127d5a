/*
 * Builds the screens where the player types a one-time code or an invite code, and registers them
 * under their panel types. Both get their row of character boxes from MakeCodeBoxes. The fill
 * functions create the widgets, store references to them in the panel and bind the clicks to its
 * methods; texts created empty are left for the panel to set.
 */
#include "engine/ui/Widgets.h"
#include "game/onboarding/screens/Screens.h"
#include "game/onboarding/ui/AccessCodeInputPanel.h"
#include "game/onboarding/ui/OTPPanel.h"

namespace onboarding {

namespace {

// Both screens get this many boxes, whatever the length of their code; a ninth character would
// have no box.
constexpr int MostCharacters = 8;

Ref<CodeBoxes> MakeCodeBoxes(SceneObject& column, InputField::Content content) {
    constexpr float Rim = 4;
    SceneObject& row = Row(column, {.gap = 14});
    row.name = "Code";
    row.Add<Image>()->color = Tone::None;
    return row.Add<CodeBoxes>([&](CodeBoxes& boxes) {
        // One field on the row itself takes the typing for the whole code; the boxes are just
        // images and texts.
        boxes.mainInput = row.Add<InputField>();
        boxes.mainInput->content = content;
        boxes.selectedColor = Tone::Gold();
        boxes.unselectedColor = Tone::Quiet();
        for (int i = 0; i < MostCharacters; ++i) {
            SceneObject& box = Share(FixSize(MakeWidget<Rect>("Box", row)->Owner(), {-1, 108}));
            // The coloured ground is the outer box, and the hole on top covers all but a rim of 4
            // on every side: at a height of 108 the hole is 100 high. Recolouring an entry of
            // charactersImages therefore changes the frame alone.
            boxes.charactersImages.push_back(RoundGround(box, boxes.unselectedColor));
            SceneObject& hole = Stretch(MakeWidget<Rect>("Hole", box)->Owner());
            RoundGround(hole, Tone::Back());
            hole.Get<Rect>()->SetOffsets(Vec2(Rim), Vec2(-Rim));
            auto character = Write(hole, "", Title);
            character->alignment = Align::Center;
            Stretch(character->Owner());
            // Pushed in the same pass as the image, so an index means the same box in both lists.
            boxes.currentCharacters.push_back(character);
        }
    });
}

void FillOneTimeCode(OTPPanel& panel, Page& page) {
    SceneObject& form = Form(page, "message", "Enter your code");
    SceneObject& sentTo = Centered(form);
    Write(sentTo, "We sent it to", Normal, Tone::Dim());
    panel.phoneNumber = Write(sentTo, "");
    panel.phoneNumber->bold = true;
    panel.codeBoxes = MakeCodeBoxes(form, InputField::Content::Pin);

    // Each keeps its place while the other is away.
    SceneObject& buttons = FixSize(Row(form, {.gap = 16}), {-1, Touchable});
    // The column around the button, not the button, takes the share of the row, so hiding the
    // button doesn't widen its neighbour.
    panel.resendButton = Tappable(Share(Column(buttons)), OnBoardingController::CODE_RESEND, Tone::Quiet());
    panel.resendButton->onClick.Bind(&panel, &OTPPanel::ResendCode);
    panel.continueButton = Tappable(Share(Column(buttons)), "Verify", Tone::Good());
    panel.continueButton->onClick.Bind(&panel, &OTPPanel::OnContinue);
}

void FillInviteCode(AccessCodeInputPanel& panel, Page& page) {
    SceneObject& form = Form(page, "ticket", "Got an invite?");
    panel.descriptionText = Write(form, "", Normal, Tone::Dim());
    // The holder sits on the form and adds its widgets there, so the order of these calls is their
    // order on screen. Submit is bound to the holder, whereas the one-time code's Verify goes to
    // the panel.
    panel.accessCodeInputHolder = form.Add<AccessCodeInputHolder>([&](AccessCodeInputHolder& holder) {
        holder.codeBoxes = MakeCodeBoxes(form, InputField::Content::Alphanumeric);
        holder.statusMessage = Write(form, "", Normal, Tone::Gold());
        holder.statusMessage->bold = true;
        holder.continueButton = Tappable(form, "Submit", Tone::Good());
        holder.continueButton->onClick.Bind(&holder, &AccessCodeInputHolder::OnContinue);
    });
    panel.discordURlButton = LinkButton(form, "No code? Ask our community");
    panel.discordURLText = LabelOf(panel.discordURlButton);
}

}

void RegisterCodeScreens() {
    RegisterPanel<OTPPanel>(PanelType::OTPPanel, "panels/otp", {.back = true}, FillOneTimeCode);
    RegisterPanel<AccessCodeInputPanel>(PanelType::AccessCodeInputPanel, "panels/access_code_input", {.back = true},
                                        FillInviteCode);
}

}
