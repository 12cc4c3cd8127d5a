/*
 * Registers the features with the app and says how its first scene is filled. Open calls
 * RegisterFeatures, which ties Fill to the scene's name and index, and then asks for that index to
 * be loaded. Fill makes the services, then the backdrop, and last the manager that runs the
 * start-up, so the manager's tasks find the services in place. The hooks that those tasks call are
 * set during registration, which therefore has to come before the scene.
 */
#include "game/splash/StartScene.h"

#include "engine/scene/Scenes.h"
#include "game/ads/Register.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/Register.h"
#include "game/authentication/pictures/ProfilePic.h"
#include "game/battle/flow/FlowPanels.h"
#include "game/battle/gameplay/bridge/GameMessageHandler.h"
#include "game/battle/matchmaking/MatchMakingScreen.h"
#include "game/battlepass/DarizeBattlePassPanel.h"
#include "game/bi/attribution/DeepLinkHelper.h"
#include "game/bi/engagement/MoEngageSceneObject.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/flow/SeasonCalendar.h"
#include "game/challenges/screens/ChallengeLobbyPanel.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/model/PlainChamps.h"
#include "game/character/model/References.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/configuration/LinkAttribution.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/device/PerformanceManager.h"
#include "game/core/payment/StripeService.h"
#include "game/core/utilities/Reporter.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/Register.h"
#include "game/gear/GearAbilityManager.h"
#include "game/inventory/Register.h"
#include "game/inventory/rewards/Register.h"
#include "game/launchpad/Register.h"
#include "game/leaderboard/LeaderboardTemplates.h"
#include "game/liveops/Register.h"
#include "game/marketplace/Register.h"
#include "game/match/scene/GameSplashScreenTasks.h"
#include "game/match/scene/MatchScene.h"
#include "game/onboarding/Register.h"
#include "game/profile/Register.h"
#include "game/rewards/popups/RewardPopupManager.h"
#include "game/settings/Register.h"
#include "game/settings/bi/PermissionBI.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/store/IAPHandler.h"
#include "game/spinner/screen/SpinnerPanel.h"
#include "game/splash/PellmarSDKInitializer.h"
#include "game/splash/SplashPanel.h"
#include "game/splash/SplashSceneManager.h"
#include "game/story/Register.h"
#include "game/tournament/lobby/TournamentLobbyPanel.h"
#include "game/tournament/pre/PreTourneyScreenPanel.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Register.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace splash {

namespace {

/// On an object of its own, named like the class.
template <class T, class... Init>
Ref<T> Make(const Init&... init) {
    // The name is taken from the type, so two calls for one class give two objects of the same
    // name. Whatever callables are given go on to Add, which is how a caller here sets fields of
    // the new component.
    return SceneObject::Make(std::string(TypeName<T>()))->Add<T>(init...);
}

// GameConfigManager has to be made before the start-up tasks run: ConfigFetchTask dereferences its
// Instance without asking whether there is one.
void MakeServices() {
    Make<GameConfigManager>();
    Make<api::NetworkManager>();
    Make<DeviceBackManager>();
    Make<PanelManager>();
    Make<PerformanceManager>();
    Make<Reporter>();
    Make<StripeService>();
    // The chest templates belong to the rewards module and are put into the character module's
    // holder from here.
    Make<character::References>(
        [](character::References& holder) { holder.LootBoxConfig = rewards::ChestTemplates(); });
    Make<character::CharacterModelInfo>();
    Make<gear::GearAbilityManager>();
    Make<PellmarSDKInitializer>();
    Make<MoEngageSceneObject>();
    gameInteraction::GameMessageHandler::Instance();
    Make<wallet_and_xp::CurrencyIconConfig>();
    Make<rewards::RewardPopupManager>(rewards::SetPopupTemplates);
    AudioManager::Provide();
    MakeSharedViews();
}

/// What is seen until the splash panel comes: the same, without its bar. That takes long on a slow network.
void MakeBackdrop() {
    // One below the Screen order, so that a page shown at that order covers the backdrop without
    // anybody having to remove it.
    Page page = MakePage("Backdrop", {.order = SortingOrder::Screen - 1});
    SplashPanel::ShowEmblem(page.body);
    // The dots stand in a column as high as the splash panel's progress area, and so take the
    // place of the bar.
    LoadingDots(FixSize(Column(page.body, {.align = Align::Center}), {-1, SplashPanel::ProgressHeight}));
}

// Handed to Scenes::Register as a function, so nothing in it runs during registration. The manager
// comes last because it relies on what the two calls before it have made.
void Fill() {
    MakeServices();
    MakeBackdrop();
    Make<SplashSceneManager>([](SplashSceneManager& manager) {
        // The field holds a scene object and Make returns the component on it, hence the step to
        // its Owner.
        manager.gameSplashScreenTasks = &Make<match::GameSplashScreenTasks>()->Owner();
    });
}

}

// Load names the scene by its index alone, 0, and RegisterFeatures is what ties that index to
// Fill; the two calls can't change places.
void StartScene::Open() {
    RegisterFeatures();
    Scenes::Load(Index);
}

// Loads no scene, so a caller can have the features without the start-up. Some of these calls fill
// hooks that tasks use later: story::Register, for one, sets LoadStoryMissionData, which
// StaticDataFetchTask calls.
void StartScene::RegisterFeatures() {
    Scenes::Register(Name, &Fill, Index);
    SplashPanel::Register();
    authentication::Register();
    profile::ProfilePic::Register();
    gameContent::Register();
    wallet_and_xp::Register();
    challenges::UserChallengeUseCase::Register();
    challenges::ChallengeLobbyPanel::Register();
    challenges::SeasonCalendar::Register();
    challenges::ToastManager::Register();
    fue::FueManager::Register();
    settings::PermissionBI::Register();
    character::PlainChamps::Load();
    character::CharacterRenderer::Register();
    match::MatchScene::Register();
    onboarding::RegisterPanels();
    launchpad::Register();
    inventory::Register();
    tournament::PreTourneyScreenPanel::Register();
    tournament::TournamentLobbyPanel::Register();
    leaderboard::RegisterTemplates();
    battle::RegisterMatchMaking();
    profile::Register();
    battle::RegisterFlowPanels();
    rewards::Register();
    story::Register();
    spinner::SpinnerPanel::Register();
    battlepass::DarizeBattlePassPanel::Register();
    marketplace::Register();
    shop::IAPHandler::Register();
    shop::ShopHandler::Register();
    ads::Register();
    liveops::Register();
    settings::Register();
    // These two are joined here and not by a Register of their own: what OnKept announces goes on
    // to SendUTMData.
    LinkAttribution::OnKept->Add(&DeepLinkHelper::SendUTMData);
}

}
