#pragma once

#include "game/ui/widgets/InlineTextSpriteData.h"

namespace ui {

/// The small pictures of all kinds of amounts.
struct CurrencyTextSpriteData {
    InlineTextSpriteData cashSpriteData;
    InlineTextSpriteData ticketSpriteData;
    InlineTextSpriteData coinSpriteData;
    InlineTextSpriteData cpSpriteData{.spriteIndexOrName = "trophy"};
    InlineTextSpriteData gearSpriteData{.spriteIndexOrName = "Racket"};
    InlineTextSpriteData XpSpriteData{.spriteIndexOrName = "star"};
    InlineTextSpriteData XpMultiplierSpriteData{.spriteIndexOrName = "bolt"};
    InlineTextSpriteData coinMultiplierSpriteData{.spriteIndexOrName = "fire"};

    /// Names the first three after the configuration's currencies.
    void Initialize();
};

}
