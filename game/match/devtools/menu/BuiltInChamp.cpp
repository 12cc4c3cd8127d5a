/*
 * Builds a champ record from a display config that is written into the code, so that it needs no
 * download. `MakeBuiltInChamp` fills the ids and parses the text once for each of the record's two
 * config fields.
 */
#include "game/match/devtools/menu/BuiltInChamp.h"

#include "game/character/CharacterModelInfoData.h"

namespace match {

namespace {

// This text goes through `FromJson` at run time, so the compiler won't notice a broken bracket or
// a misspelt key.
constexpr const char* displayConfig = R"({
    "id": 2,
    "appId": "tessivo.ralvanto",
    "traits": [
        {"name": "Character", "value": "Athlete ♀", "displayType": "Character : Athlete ♀"},
        {"name": "Style", "value": "Balanced", "displayType": "Style : Balanced"},
        {"name": "Mood", "value": "Professional", "displayType": "Mood : Professional"},
        {"name": "Racket?", "value": "Standard", "displayType": "Racket? : Standard"},
        {"name": "Feels", "value": "neutral", "displayType": "Feels : neutral"},
        {"name": "Bling", "value": "None", "displayType": "Bling : None"},
        {"name": "Moves", "value": "MoonWalk", "displayType": "Moves : MoonWalk"}
    ],
    "display": {
        "name": "Duvavude Dadiz",
        "description": "Duvavude Dadiz",
        "thumbnail": "https://assets.darize.example/ralvanto/Champs/Dadiz_Profile.png"
    },
    "media": [{"mediaType": "video/mp4", "file": "https://assets.darize.example/ralvanto/Champs/Dadiz.mp4"}],
    "category": "DEFAULT",
    "classSelector": "Style",
    "generation": -1
})";

// Parses anew for each call, so `defaultCharacter` and `nft` are separate objects and a change to
// one leaves the other alone.
auto ReadConfig() {
    return std::make_shared<character::CharacterDisplayConfig>(
        FromJson<character::CharacterDisplayConfig>(displayConfig));
}

}

character::Item MakeBuiltInChamp() {
    auto champ = std::make_shared<character::CharacterModelInfoData>();
    champ->appId = "123";
    champ->userId = "";
    champ->defaultCharacter = ReadConfig();
    champ->nft = ReadConfig();
    return champ;
}

}
