/*
 * Brings the services to life by asking the back end for each one by its type. The results aren't
 * used here: what counts is that the constructors run, because they add the routes. A constructor
 * may itself ask for other services, so the order in which they are made can differ from the order
 * of this list. Since Router puts newer routes in front, that order matters only where two
 * patterns fit the same request.
 */
#include "game/backend/Backend.h"
#include "game/backend/account/LogFiles.h"
#include "game/backend/account/Referrals.h"
#include "game/backend/account/Withdrawals.h"
#include "game/backend/champs/Collections.h"
#include "game/backend/champs/Recruiting.h"
#include "game/backend/champs/Scrapyard.h"
#include "game/backend/champs/Wardrobe.h"
#include "game/backend/content/Assets.h"
#include "game/backend/content/StaticData.h"
#include "game/backend/games/Arena.h"
#include "game/backend/games/Leaderboards.h"
#include "game/backend/games/Matchmaking.h"
#include "game/backend/games/SinglePlayerMatches.h"
#include "game/backend/market/Traders.h"
#include "game/backend/realtime/RealTime.h"
#include "game/backend/seasons/Seasons.h"
#include "game/backend/shop/FreeClaims.h"
#include "game/backend/shop/RewardedVideos.h"
#include "game/backend/spinner/Spinner.h"
#include "game/backend/store/StorePurchases.h"
#include "game/backend/story/Story.h"
#include "game/backend/users/InviteCodes.h"
#include "game/backend/users/Profiles.h"
#include "game/backend/users/SignIn.h"
#include "game/backend/wallet/Boosters.h"
#include "game/backend/wallet/Progress.h"
#include "game/backend/wallet/SampleAccount.h"
#include "game/backend/wallet/Wallets.h"

namespace backend {

// A new service needs its header above and a line here. Without the line it would have no routes,
// unless another service happened to ask for it.
void AddServices(Backend& backend) {
    backend.Get<Arena>();
    backend.Get<Assets>();
    backend.Get<Boosters>();
    backend.Get<Collections>();
    backend.Get<FreeClaims>();
    backend.Get<InviteCodes>();
    backend.Get<Leaderboards>();
    backend.Get<LogFiles>();
    backend.Get<Matchmaking>();
    backend.Get<Profiles>();
    backend.Get<Progress>();
    backend.Get<RealTime>();
    backend.Get<Recruiting>();
    backend.Get<Referrals>();
    backend.Get<SampleAccount>();
    backend.Get<RewardedVideos>();
    backend.Get<Scrapyard>();
    backend.Get<Seasons>();
    backend.Get<SignIn>();
    backend.Get<SinglePlayerMatches>();
    backend.Get<Spinner>();
    backend.Get<StaticData>();
    backend.Get<StorePurchases>();
    backend.Get<Story>();
    // Made without a look at Rules::hasTraders, since the rules may change while the back end
    // runs.
    backend.Get<Traders>();
    backend.Get<Wallets>();
    backend.Get<Wardrobe>();
    backend.Get<Withdrawals>();
}

}
