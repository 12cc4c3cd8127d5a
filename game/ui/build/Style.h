#pragma once

#include <memory>
#include <string>

#include "engine/math/Color.h"
#include "engine/render/Sprite.h"
#include "game/Namespaces.h"

namespace ui {

/// Font sizes. A letter is half as wide.
constexpr float Small = 24, Normal = 30, Large = 40, Title = 56;
/// The least that a finger hits.
constexpr float Touchable = 88;

/// The theme's colours by what they mean.
struct Tone {
    /// Texts: the usual one, remarks, and on a bright ground.
    static Color Text(), Dim(), Ink();
    /// Grounds, from far to near: the page and holes in a card, a card, a button of second rank.
    static Color Back(), Card(), Quiet();
    /// What can be done, what goes on or went well, what is precious, what is wrong.
    static Color Accent(), Good(), Gold(), Bad();
    static constexpr Color None{0, 0, 0, 0};
    /// Over a screen that waits behind a popup.
    static constexpr Color Shade{0.01f, 0.02f, 0.06f, 0.75f};
};

/// While one lives, `Tone` answers blue grounds and accents in another hue: that of the area whose screen is being
/// built.
class AreaHue {
public:
    static constexpr float Contests = -24, Quests = -40, Cash = -62, Profile = 36, Leaderboard = 68, Pass = 105;

    /// From blue: 60 degrees lead to violet, -60 to green.
    explicit AreaHue(float degrees);
    ~AreaHue();
    AreaHue(const AreaHue&) = delete;
    AreaHue& operator=(const AreaHue&) = delete;

    /// Any colour, turned like those of `Tone`.
    static Color Turned(Color color);

private:
    float before_;
};

/// A disc. Sliced, it gives round corners to an image of any size.
std::shared_ptr<Sprite> Rounded();
/// One that stays smooth at the size of a hand.
std::shared_ptr<Sprite> LargeDisc();
/// One of those that content/pictures.json names; none for an empty name.
std::shared_ptr<Sprite> NamedPicture(const std::string& name);
/// One that ships as a file of its own below content/; null when it is missing. It is read once.
std::shared_ptr<Sprite> PackagedPicture(const std::string& file);

}
