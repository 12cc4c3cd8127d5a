/*
 * Makes the list of how the modes' cards look from a fixed table of names and colours. The picture
 * comes from `ModePicture`, and the background is drawn in memory by `Wash`, tinted on the left
 * and fading into the card's tone. A mode without a row in the table gets no entry.
 */
#include "game/tournament/icons/EventIcon.h"

#include "engine/picture/Bitmap.h"
#include "game/tournament/icons/ModeIcons.h"
#include "game/ui/build/Style.h"

namespace launchpad {

namespace {

using enum gameContent::EventSelectModeType;

struct ModeLook {
    gameContent::EventSelectModeType mode;
    const char* name;
    Color color;
};
constexpr Color Sky{0.45f, 0.8f, 1}, Coral{1, 0.6f, 0.5f}, Mint{0.5f, 0.92f, 0.65f}, Sun{1, 0.82f, 0.35f},
    Lilac{0.8f, 0.66f, 1};
// The doubled backslash keeps a backslash and an "n" as two characters in the name, so whoever
// shows it must turn them into a line break.
constexpr ModeLook Modes[] = {
    {OneVsOne, "1 V 1", Sky},
    {BullseyeOneVsOne, "BULLSEYE\\nDUEL", Coral},
    {BullseyeFFA, "BULLSEYE\\nOPEN", Coral},
    {BullseyeSolo, "BULLSEYE\\nSOLO", Coral},
    {BullseyeMultiEntry, "BULLSEYE\\nSERIES", Coral},
    {FuePractice, "PRACTICE", Mint},
    {Mission, "MISSION", Mint},
    {Battle, "BATTLE", Lilac},
    {PvpMultiEntry, "1 V 1\\nSERIES", Sun},
    {BattleMultiEntry, "BATTLE\\nSERIES", Lilac},
};

}

std::shared_ptr<Sprite> Wash(Color left, Color right) {
    constexpr int Steps = 64;
    Bitmap picture(Steps, 1);
    // Dividing by 63 and not 64 makes pixel 0 exactly `left` and pixel 63 exactly `right`. The
    // divisor is a float, as whole numbers would give 0 for all but the last pixel.
    for (int x = 0; x < Steps; ++x) picture.At(x, 0) = ToPixel(Lerp(left, right, x / (Steps - 1.0f)));
    return std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture)));
}

std::vector<EventIcon> EventIcon::OfAllModes() {
    // Draws new backgrounds on every call, so keep the list instead of asking for it repeatedly.
    std::vector<EventIcon> icons;
    for (const ModeLook& look : Modes)
        icons.push_back({look.mode, NamedPicture(ModePicture(look.mode)),
                         Wash(Lerp(Tone::Card(), look.color, 0.5f), Tone::Card()), look.name, look.color});
    return icons;
}

}
