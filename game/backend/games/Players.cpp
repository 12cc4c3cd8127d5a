/*
 * Builds the user records that opponents see: a person from his account and the champ that his
 * phone names, a bot from the served configuration with a champ out of the player's collection,
 * and a rival from a number alone. The champ travels inside CustomGameData as JSON text within
 * JSON text; GameDataWith packs it, and FaceOf, Listed and ChampOf unpack it. FaceOf reads the
 * champ, the name and the id, so a record needs those before its picture is set.
 */
#include "game/backend/games/Players.h"

#include "game/character/BotConfig.h"
#include "game/character/MatchMakingCharacterConfig.h"
#include "game/match/bot/EncodedBotLevel.h"

namespace backend {

using character::BotConfig;
using character::MatchMakingCharacterConfig;
using gameContent::StaticDataTypes;

namespace {

// In bytes, 32768 of them. A longer user model is ignored before it is parsed.
constexpr size_t LargestUserModel = 32 << 10;

constexpr std::array FirstNames{"Mira", "Tomas", "Aiko",  "Noel", "Priya", "Lars",  "Zadie", "Omar", "Greta",
                                "Kofi", "Ines",  "Dario", "Wen",  "Freya", "Mateo", "Yara",  "Ivo"};

/// By which a bot's level names it; 0 for the default champ.
int NumberOf(const Json& champ) { return champ["nft"]["nftIndex"].AsInt(); }

/// For those without a picture of their own: the face of their champ, of a new player's champs on a ground that their
/// name chooses, and a bot's in the kit of opponents. Rivals, whose champ nobody knows, have faces of all kinds.
std::string FaceOf(const Backend& backend, const LeanUser& user) {
    // A hash of the name's bytes, which wraps on overflow, so the same name gets the same picture
    // each time. "Al" gives 65 * 31 + 108 = 2123, which is ground 3 of the 4 for a champ, or face
    // 11 of the 16 for a rival.
    uint32_t number = 0;
    for (char sign : user.UserName.Str()) number = number * 31 + static_cast<uint8_t>(sign);
    Json champ = Json(user.CustomGameData).AsJson()["character"].AsJson();
    std::string own = Collections::ConfigOf(champ)["display"]["thumbnail"].AsText();
    // The first match decides: a thumbnail in one of the two folders gets a drawn face even if its
    // name ends with "_Profile.png". An empty face stands for the champ's own thumbnail.
    std::string face = champ.IsNull()                  ? "rival"
                       : Contains(own, "/Korva_")      ? "korva"
                       : Contains(own, "/Dadiz_")      ? "dadiz"
                       : own.ends_with("_Profile.png") ? ""
                       : NumberOf(champ)               ? "korva"
                                                       : "dadiz";
    if (face.empty()) return backend.WithOwnAssets(own);
    if (!champ.IsNull() && user.UserId.Str().starts_with("bot-")) face += "-guest";
    return fmt::format("{}/faces/{}-{}.png", backend.AssetUrl(), face, number % (champ.IsNull() ? 16 : 4));
}

// The champ goes in as a string, which is why readers call AsJson a second time on "character".
std::string GameDataWith(const Json& champ) {
    return WriteJson(MatchMakingCharacterConfig{.character = champ.ToString()});
}

// The value is JSON text of its own. Without the key the list is empty, which callers must check
// before they call Nearest.
std::vector<BotConfig> BotsIn(const Json& staticValues) {
    for (const Json& pair : staticValues["KeyValuePairs"].Items())
        if (pair["key"] == "bot_config") return FromJson<character::BotConfigOptions>(pair["value"].AsJson()).Config;
    return {};
}

/// Those within the levels; without any, those that come nearest.
std::vector<BotConfig> Nearest(std::vector<BotConfig> bots, int lowest, int highest) {
    // 0 within the levels, else the steps to the nearer bound: for 3 to 5, level 4 gives 0, level
    // 1 gives 2 and level 7 gives 2.
    auto distance = [&](const BotConfig& bot) {
        return std::max({lowest - bot.difficultyLevel, bot.difficultyLevel - highest, 0});
    };
    // The list must not be empty, as the minimum of nothing is undefined.
    int least = distance(std::ranges::min(bots, {}, distance));
    // Bots that are equally far off stay in, even when they lie on both sides of the range.
    std::erase_if(bots, [&](const BotConfig& bot) { return distance(bot) > least; });
    return bots;
}

}

Players::Players(Backend& backend)
    : backend_(backend),
      accounts_(backend.Get<Accounts>()),
      collections_(backend.Get<Collections>()),
      events_(backend.Get<Events>()),
      staticData_(backend.Get<StaticData>()) {
    // Needs the events and the static data, so it comes after the members are set.
    CheckBots();
}

void Players::CheckBots() const {
    std::vector<BotConfig> bots = BotsIn(staticData_.Payload(StaticDataTypes::REMOTE_CONFIG_KEY_VALUE_PAIRS));
    const Json& gear = staticData_.Payload(StaticDataTypes::NFT_TEMPLATE)["positiveDiff"];
    for (const BotConfig& bot : bots)
        for (const std::string& piece : {bot.Headwear, bot.Outfit, bot.Feet, bot.Racket})
            if (!piece.empty() && !gear.Find(piece))
                LogWarning("\"StaticData/KeyValuePairs.json\" gives the bot {} a \"{}\", which doesn't exist", bot.id,
                           piece);
    for (const auto& event : events_.All()) {
        const auto& game = events_.GameOf(*event);
        if (game.botsEnabled == false || bots.empty() || event->IsCashRewardBattle()) continue;
        gameContent::BotConfig levels = game.botConfig.value_or(gameContent::BotConfig());
        // One bot is enough to judge by: either those left are all within the levels, or none of
        // them is.
        int level = Nearest(bots, levels.botMinLevel, levels.botMaxLevel).front().difficultyLevel;
        if (!game.botConfig || level < levels.botMinLevel || level > levels.botMaxLevel)
            LogWarning("\"backend/Events.json\" names no bots for the event {}, so it gets those of level {}",
                       event->id, level);
    }
}

// Starts from the account's record, so that the name and the id are the back end's own. A model
// that is too long, unreadable or without game data changes nothing.
LeanUser Players::Person(const std::string& userId, const Json& userModel) {
    const Account* account = accounts_.Find(userId);
    if (!account) throw Refusal{404, "unknown_user", "There is no such user."};
    LeanUser person(account->User()), told;
    // Opponents get to see the user name, not the full one.
    person.UserFirstName = person.UserLastName = nullptr;
    if (userModel.ToString().size() <= LargestUserModel && TryReadJson(userModel.ToString(), told) &&
        !told.CustomGameData.IsEmpty()) {
        person.CustomGameData = told.CustomGameData;
        person.CharacterModel = told.CharacterModel;
    }
    // With no game data ChampOf falls back to the first champ of the collection, which is then
    // written in as if the phone had named it.
    if (const Json* champ = ChampOf(person); champ && person.CustomGameData.IsEmpty())
        person.CustomGameData = GameDataWith(backend_.WithOwnAssets(*champ));
    // Comes last, since the face depends on the champ chosen above.
    person.ProfileImage = accounts_.PictureOf(*account).Or(FaceOf(backend_, person));
    return person;
}

// Bots and rivals have no account, so their face is drawn anew from the record itself.
void Players::RenewPicture(std::optional<LeanUser>& user) const {
    if (!user) return;
    const Account* account = accounts_.Find(user->UserId.Str());
    user->ProfileImage = (account ? accounts_.PictureOf(*account) : Text()).Or(FaceOf(backend_, *user));
}

LeanUser Players::Listed(LeanUser person) {
    Json champ = Json(person.CustomGameData).AsJson()["character"].AsJson();
    const Json& config = Collections::ConfigOf(champ);
    // The thumbnail and the index are what FaceOf looks at, so RenewPicture still finds the same
    // face for a shortened record.
    Json face = Json().Set("thumbnail", config["display"]["thumbnail"]);
    Json shown = Json().Set("nftIndex", config["nftIndex"]).Set("display", face);
    // The config goes back under the kind of champ it came from.
    std::string part = champ["nft"].IsNull() ? "defaultCharacter" : "nft";
    person.CustomGameData = champ.IsNull() ? "" : GameDataWith(Json().Set(part, shown));
    return person;
}

// The same number gives the same rival each time: 20 takes name 20 % 17 = 3 and letter 140 % 26 =
// 10, so he is "Noel K.". As 17 and 26 share no factor, names repeat only after 442 rivals.
LeanUser Players::Rival(int number) const {
    LeanUser rival;
    rival.UserId = fmt::format("rival-{}", number);
    // With a blank, which no account's name has.
    rival.UserName = fmt::format("{} {}.", FirstNames[number % FirstNames.size()], char('A' + number * 7 % 26));
    rival.ProfileImage = FaceOf(backend_, rival);
    return rival;
}

// The id that the phone names counts only if it is a champ in the person's own collection; else
// the first champ there is taken. The pointer leads into the collection, so a change through it
// changes the stored item.
Json* Players::ChampOf(const LeanUser& person) {
    Json chosen = Json(person.CustomGameData).AsJson()["character"].AsJson()["characterId"];
    if (Json* item = collections_.Find(person.UserId, chosen.AsText()); item && Collections::IsChamp(*item))
        return item;
    // These items are const, so the one found is looked up again by its id to get one that may be
    // changed.
    for (const Json* item : collections_.Of(person.UserId))
        if (Collections::IsChamp(*item)) return collections_.Find(person.UserId, (*item)["characterId"].AsText());
    return nullptr;
}

// A phone looks the champ of a bot's level up in its own collection, so the bot gets a copy of one of those: not the
// player's twin, if that can be helped.
Json Players::ChampAgainst(const LeanUser& person) {
    const Json* own = ChampOf(person);
    // Left out are the champ he plays with, secret ones, and those whose number is too large for a
    // bot's level to carry.
    std::vector<const Json*> others;
    for (const Json* item : collections_.Of(person.UserId))
        if (Collections::IsChamp(*item) && !Collections::IsSecret(*item) && item != own &&
            NumberOf(*item) < match::EncodedBotLevel::Numbers)
            others.push_back(item);
    if (others.empty() && !own) return nullptr;
    Json champ = others.empty() ? *own : *Chance().Pick(others);
    // The bot plays without the gear that the player has put on this champ.
    champ.EditMembers().Erase("gearSlots");
    // Its own ids keep the copy apart from the player's item.
    champ.Set("id", 0).Set("characterId", "bot-" + champ["characterId"].AsText());
    return backend_.WithOwnAssets(champ);
}

// Narrows the served bots to the wanted levels, picks one by chance and dresses it as a user.
std::optional<Players::Bot> Players::BotAgainst(const LeanUser& person, const BattleEvent& event, bool isFirstMatch) {
    const gameContent::OverridablePlatformGameModeData& game = events_.GameOf(event);
    std::vector<BotConfig> bots = BotsIn(staticData_.Payload(StaticDataTypes::REMOTE_CONFIG_KEY_VALUE_PAIRS));
    if (game.botsEnabled == false || bots.empty()) return std::nullopt;

    // A first match, like an event without levels of its own, uses the default ones.
    gameContent::BotConfig levels = game.botConfig && !isFirstMatch ? *game.botConfig : gameContent::BotConfig();
    bots = Nearest(std::move(bots), levels.botMinLevel, levels.botMaxLevel);
    const BotConfig& config = Chance().Pick(bots);
    Json champ = ChampAgainst(person);

    Bot bot{.difficulty = config.difficultyLevel};
    bot.user.UserId = fmt::format("bot-{}", config.id);
    bot.user.UserName = config.name;
    // The level carries both the bot's id and the champ's number. The remainder matters when the
    // player's own champ had to be taken, whose number wasn't checked against the limit.
    bot.user.GameLevel = match::EncodedBotLevel{config.id, NumberOf(champ) % match::EncodedBotLevel::Numbers}.Level();
    bot.user.CustomGameData = GameDataWith(champ.Set("userId", bot.user.UserId));
    // Needs the "bot-" id and the game data from above, by which it chooses the guest's kit.
    bot.user.ProfileImage = FaceOf(backend_, bot.user);
    return bot;
}

}
