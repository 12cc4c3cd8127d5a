/*
 * Checks which pictures are fetched ahead for characters, events, shop items, ads and stories, and
 * that ImageDownloader asks for a picture once. List creators gather addresses from records and
 * pass them on to be downloaded; the tests read the result from the fake web's log of requests.
 * Reading the log empties it, so successive checks see only what was asked for in between. The
 * last test looks at the reward picture of a story stage directly.
 */
#include "game/character/NftCardPreFetchImageUrlListCreator.h"
#include "game/core/images/ImageDownloader.h"
#include "game/gameContent/data/AdsPlacementDto.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/gameContent/images/BattleEventPreFetchImageUrlListCreator.h"
#include "game/gameContent/images/ShopItemPreFetchImageUrlListCreator.h"
#include "game/gameContent/images/WidgetPreFetchImageUrlListCreator.h"
#include "game/story/StoryMissionPreFetchUrlListCreator.h"
#include "game/story/data/Chapter.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/TestPictures.h"

using namespace core;
using namespace gameContent;

namespace {

struct ImagePrefetchTest : ChampTest {
    // Answers with a real PNG, so downloads succeed unless a test sets another answer, as the 404
    // below does.
    ImagePrefetchTest() { app.web.On("GET", "", {.status = 200, .body = AsText(TestPng())}); }

    /// What was asked for since the last time, without the place of the content's pictures.
    std::string Requested() {
        std::vector<std::string> urls;
        // The exchange takes the log and leaves an empty one. Only the content's own prefix is
        // cut; addresses elsewhere stay whole.
        for (const WebRequest& request : std::exchange(app.web.requests, {}))
            urls.push_back(Replace(request.url, "https://assets.darize.example/tessivo.ralvanto/prod/", ""));
        return Join(urls, " ");
    }
    /// What a list creator has downloaded for these records.
    template <class Creator, class T>
    std::string PicturesOf(std::initializer_list<const char*> records) {
        // A null record leads the list, so the creators have to skip it.
        std::vector<std::shared_ptr<T>> items{nullptr};
        for (const char* json : records) items.push_back(std::make_shared<T>(FromJson<T>(json)));
        Creator().CreatePreFetchImageUrlList(items);
        // The requests are sent over time, so the log is read after a short run.
        app.Run(0.1);
        return Requested();
    }
};

}

TEST_F(ImagePrefetchTest, DownloadsSideBySideAndEachPictureOnce) {
    auto& downloader = *ImageDownloader::Instance();
    // Keeps answers back, so that b can only be asked for now if it doesn't wait for a.
    app.web.Hold();
    downloader.PreloadImages({"https://cdn/a", "https://cdn/b", "https://cdn/a", "https://cdn/c"});
    // This b is already under way from the first list and must not cause a second request.
    downloader.PreloadImages({"https://cdn/b"});
    app.Run(0.1);
    EXPECT_EQ(Requested(), "https://cdn/a https://cdn/b"); // the second a holds c up
    app.web.Release();
    app.Run(0.1);
    EXPECT_EQ(Requested(), "https://cdn/c");

    // The finished picture a is not fetched again, even in a later list.
    downloader.PreloadImages({"https://cdn/a", "https://cdn/d"});
    app.Run(0.1);
    EXPECT_EQ(Requested(), "https://cdn/d");
    // Downloads must leave no child objects behind on their owner.
    EXPECT_TRUE(downloader.Owner().Children().empty());
}

TEST_F(ImagePrefetchTest, AFailureHoldsNothingUp) {
    app.Expect("Error while downloading the image");
    app.web.On("GET", "cdn/a", {.status = 404});
    // The second a waits for the first; its failure has to release that wait, or b would never be
    // asked for.
    ImageDownloader::Instance()->PreloadImages({"https://cdn/a", "https://cdn/a", "https://cdn/b"});
    app.Run(0.1);
    EXPECT_EQ(Requested(), "https://cdn/a https://cdn/b");
    // A failed picture does not count as fetched, so a new list asks for it again, at once and
    // before the app runs.
    ImageDownloader::Instance()->PreloadImages({"https://cdn/a"});
    EXPECT_EQ(Requested(), "https://cdn/a");
    app.Run(0.1);
}

TEST_F(ImagePrefetchTest, KnowsThePicturesOfItsRecords) {
    // The extra parentheses keep the comma between the template arguments from splitting the
    // macro's argument. The medium with an empty file is skipped.
    EXPECT_EQ((PicturesOf<NftCardPreFetchImageUrlListCreator, CharacterModelInfoData>(
                  {R"({"nft": {"media": [{"file": "https://cdn/rex"}, {"file": ""}, {"file": "https://cdn/rex2"}]}})",
                   "{}"})),
              "https://cdn/rex https://cdn/rex2");
    EXPECT_EQ((PicturesOf<BattleEventPreFetchImageUrlListCreator, BattleEvent>(
                  {R"({"backgroundImageUrl": "events/cup.png"})", "{}"})),
              "events/cup.png");
    // Only the first uiMetaData entry of an item is used. Its pictures are asked for in a fixed
    // order, whatever their order in the JSON.
    EXPECT_EQ(
        (PicturesOf<ShopItemPreFetchImageUrlListCreator, ShopItemDto>(
            {R"({"uiMetaData": [{"popup_bg": "shop/1"}, {"imageUrl": "unused"}]})", "{}",
             R"({"uiMetaData": [{"bannerImageUrl": "shop/4", "newBannerImageUrl": "shop/3", "imageUrl": "shop/2"}]})"})),
        "shop/1 shop/2 shop/3 shop/4");

    const char* ladders =
        R"({"abTestRewards": [{"adsUiMetadata": [{"widgetImageUrl": "ads/2", "bannerImageUrl": "ads/1"}]},
                                                {"adsUiMetadata": [{"widgetImageUrl": "ads/3"}]}]})";
    // With nobody to answer for the variant, the first ladder is taken.
    EXPECT_EQ((PicturesOf<WidgetPreFetchImageUrlListCreator, AdsPlacementDto>({ladders, "{}"})), "ads/1 ads/2");
    // The variant counts from zero: 1 picks the second ladder, and 2 lies past the end and gives
    // no pictures. The handler reads this variable by reference, so the assignment below takes
    // effect.
    int variant = 1;
    auto answer = AdsPlacementDto::AdsABVariantNum->Add([&] { return variant; });
    EXPECT_EQ((PicturesOf<WidgetPreFetchImageUrlListCreator, AdsPlacementDto>({ladders})), "ads/3");
    variant = 2;
    EXPECT_EQ((PicturesOf<WidgetPreFetchImageUrlListCreator, AdsPlacementDto>({ladders})), "");
}

TEST_F(ImagePrefetchTest, ListsThePicturesOfAStoryOnce) {
    // Chapter pictures come first, then those of each stage with its rewards. The court shared by
    // both stages is asked for once, and the loot box picture is named after its displayName.
    EXPECT_EQ((PicturesOf<StoryMissionPreFetchUrlListCreator, story::Chapter>({R"({
        "chapterUiConfig": {"backgroundUrl": "map", "dialogBgUrl": "talk"},
        "stages": [{"stageUiConfig": {"bgDisplayImage": "court", "botDisplayImage": "bot1"},
                    "rewards": [{"rewardType": "LootBox", "displayName": "Gold"}]},
                   {"stageUiConfig": {"bgDisplayImage": "court", "botDisplayImage": "bot2"}}]})"})),
              "map talk court bot1 lootboxes/Gold.png bot2");
}

TEST_F(ImagePrefetchTest, AStageShowsItsMainReward) {
    auto cap = std::make_shared<gear::GearModelInfoData>();
    cap->Name = "Cap";
    cap->Media = {{"image/png", "https://cdn/cap"}};
    // Rewards find their gear by template name in this shared list, so it must be filled before a
    // picture is asked for.
    gear::GearModelInfo::Instance()->GearTemplateData = {cap};
    auto picture = [](const char* rewards) {
        return Replace(FromJson<story::Stage>(Json().Set("rewards", Json::Parse(rewards))).GetRewardUrl(),
                       "https://assets.darize.example/tessivo.ralvanto/prod/", "");
    };
    EXPECT_EQ(picture("[]"), "");
    // The loot box type is matched by exact case here, unlike "nft" further down.
    EXPECT_EQ(picture(R"([{"rewardType": "lootbox", "displayName": "Gold"}])"), "");
    EXPECT_EQ(picture(R"([{"rewardType": "VirtualCurrency", "currencyType": "", "currencyCode": "TKT"}])"),
              "currencies/TKT.png");
    // The NFT goes before the loot box listed ahead of it, and "cap" finds the template "Cap"
    // regardless of case.
    EXPECT_EQ(
        picture(R"([{"rewardType": "LootBox", "displayName": "Gold"}, {"rewardType": "nft", "templateName": "cap"}])"),
        "https://cdn/cap");
    // An NFT without a known template gives no picture; there is no falling back to the loot box.
    EXPECT_EQ(picture(R"([{"rewardType": "LootBox", "displayName": "Gold"}, {"rewardType": "NFT", "name": "Hat"}])"),
              "");
}
