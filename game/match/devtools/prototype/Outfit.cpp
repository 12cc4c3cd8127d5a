/*
 * Makes outfits from a name and a number, without any stored files. `Load` takes the number from
 * the name and gets a `Look`, either from the fixed table or calculated by `Opponent`; `Sew` then
 * turns its plain colours into materials. Nothing here is left to chance, so the same name gives
 * the same look each time, though in a newly made `Outfit`.
 */
#include "game/match/devtools/prototype/Outfit.h"

#include "engine/text/Parse.h"
#include "game/character/model/PlainWardrobe.h"

namespace match {

namespace {

constexpr Color white, ink{0.13f, 0.09f, 0.14f}, red{0.93f, 0.26f, 0.28f}, orange{1, 0.5f, 0.16f},
    yellow{1, 0.82f, 0.16f}, green{0.2f, 0.65f, 0.4f}, teal{0.1f, 0.74f, 0.7f}, blue{0.25f, 0.45f, 0.85f},
    navy{0.16f, 0.19f, 0.48f}, violet{0.5f, 0.32f, 0.88f}, rose{0.95f, 0.45f, 0.66f}, fair{1, 0.85f, 0.74f},
    tan{0.98f, 0.76f, 0.58f}, brown{0.62f, 0.41f, 0.28f}, cocoa{0.42f, 0.27f, 0.19f}, chestnut{0.45f, 0.25f, 0.13f},
    silver{0.82f, 0.82f, 0.86f};

/// Also of hair: under a hat there is none to be seen.
constexpr int none = -1;

// Holds only plain values, which lets the table below be a compile-time constant; materials come
// into being in `Sew`.
struct Look {
    int hat;
    bool glasses, female;
    int hair;
    Color skin, hairColor, shirt, pants, shoes, racket;
};

/// Those of the shop, the dearest last.
constexpr Look players[] = {{0, false, false, none, tan, chestnut, red, navy, white, red},
                            {none, false, true, 1, brown, ink, teal, white, teal, yellow},
                            {none, true, false, 0, fair, orange, white, green, green, green},
                            {0, false, true, none, cocoa, ink, rose, rose, white, rose},
                            {1, false, false, none, tan, silver, blue, ink, silver, ink},
                            {2, false, true, none, fair, yellow, violet, violet, yellow, yellow},
                            {3, true, false, none, brown, ink, orange, ink, orange, orange},
                            {4, true, true, none, fair, rose, yellow, navy, red, blue}};

template <size_t count>
constexpr Color Pick(const Color (&colors)[count], int number) {
    // Wraps round, so number 5 among four skins gives index 1. The number must not be negative,
    // since the cast would make it huge; `Load` turns such numbers away.
    return colors[static_cast<size_t>(number) % count];
}

/// Neighbouring numbers look unlike.
Look Opponent(int number) {
    constexpr Color cloth[] = {red, teal, white, violet, yellow, navy, rose, green, orange, blue, ink};
    constexpr Color skins[] = {tan, cocoa, fair, brown}, hairs[] = {chestnut, ink, orange, silver, yellow};
    bool female = number % 2 == 1;
    // Runs from -2 to 4: numbers 0 and 1 give -2 and -1, both bareheaded, and 2 to 6 give the five
    // hats, after which it repeats.
    int hat = number % 7 - 2;
    // The factors 3, 5, 7 and 2 share no divisor with the eleven cloth colours, so each garment
    // goes through all of them before repeating. Number 1 gets indices 3, 7, 8 and 6: violet
    // shirt, green pants, orange shoes and a rose racket. Without a hat, `female` itself serves as
    // the hair style, 0 or 1.
    return {.hat = hat,
            .glasses = number % 5 == 3,
            .female = female,
            .hair = hat >= 0 ? none : female,
            .skin = Pick(skins, number),
            .hairColor = Pick(hairs, number / 2),
            .shirt = Pick(cloth, 3 * number),
            .pants = Pick(cloth, 5 * number + 2),
            .shoes = Pick(cloth, 7 * number + 1),
            .racket = Pick(cloth, 2 * number + 4)};
}

std::shared_ptr<const Outfit> Sew(const Look& look) {
    // The second colour is the trim: skin takes the hair colour there, and the hat combines the
    // shirt's colour with the racket's.
    auto dye = [](Color main, Color trim) { return character::PlainWardrobe::MakeMaterial(main, trim); };
    return std::make_shared<Outfit>(Outfit{.hatType = look.hat,
                                           .glasses = look.glasses,
                                           .female = look.female,
                                           .hairType = look.hair,
                                           .skin = dye(look.skin, look.hairColor),
                                           .hatMat = dye(look.shirt, look.racket),
                                           .shirt = dye(look.shirt, white),
                                           .pants = dye(look.pants, white),
                                           .shoes = dye(look.shoes, white),
                                           .racket = dye(look.racket, ink),
                                           .hair = dye(look.hairColor, look.hairColor)});
}

}

std::shared_ptr<const Outfit> Outfit::Load(const std::string& name) {
    size_t line = name.find('_');
    // "Player_3" yields 3; a missing underscore or an unreadable number yields -1 and so ends in
    // null.
    int number = line == std::string::npos ? -1 : Parse<int>(name.substr(line + 1)).value_or(-1);
    if (number < 0) return nullptr;
    if (name.starts_with("Outfit_")) return Sew(Opponent(number));
    // The table has eight rows, so "Player_8" is null. `PlayerShop::LineUp` relies on this to find
    // the end of the row.
    if (!name.starts_with("Player_") || number >= std::ssize(players)) return nullptr;
    return Sew(players[number]);
}

}
