/*
 * Loads pictures through Pixvane into images and renderers and checks sharing, caching, errors,
 * fading and clean-up. A request is put together by chaining calls, and start sets it going.
 * Requests for the same address share one download and one file in the "pixvane" folder. The
 * fixture answers any address containing "champ" with a picture 3 wide, so the width tells which
 * picture an image shows.
 */
#include "game/common/images/Pixvane.h"

#include "engine/app/Background.h"
#include "engine/device/Device.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Clone.h"
#include "engine/storage/DataFolder.h"
#include "engine/web/FakeWebClient.h"
#include "game/common/images/GliffoImage.h"
#include "tests/support/Test.h"
#include "tests/support/TestPictures.h"

using namespace engine;
using namespace common;
using testing::ElementsAre;

namespace {

// The space is deliberate: the cache must treat it like "%20", as the ClearCache call further down
// shows.
constexpr const char* Url = "https://cdn/champ one.png";

struct PixvaneTest : testing::Test {
    PixvaneTest() { app.web.On("GET", "champ", {.status = 200, .body = AsText(TestPng())}); }

    static Ref<Image> MakeImage() { return SceneObject::Make("icon")->Add<Image>(); }
    // Returns 0 while the image has no sprite, so "nothing shown yet" can be compared like any
    // other width.
    static int WidthOf(const Ref<Image>& image) { return image->sprite ? image->sprite->texture->Width() : 0; }
    static size_t CachedFiles() { return Data().List("pixvane").size(); }
    /// What the request says when it fails.
    Pixvane& Load(const char* url, Ref<Image> image) {
        return Pixvane::Get().load(url).into(image).withErrorAction(
            [this](const std::string& e) { errors.push_back(e); });
    }
    std::vector<std::string> Errors() { return std::exchange(errors, {}); }

    TestApp app;
    std::vector<std::string> errors;
};

}

TEST_F(PixvaneTest, DownloadsAPictureOnceForAllWhoWantIt) {
    auto first = MakeImage(), second = MakeImage(), third = MakeImage();
    std::vector<int> percents;
    int ends = 0;
    Load(Url, first).withDownloadProgressChangedAction([&](int percent) { percents.push_back(percent); }).start();
    // Adds 1 with a tracker and 100 without, so a total of 1 proves a single call that was given a
    // picture.
    Load(Url, second).withEndAction([&](Ref<PixvaneTextureTracker> tracker) { ends += tracker ? 1 : 100; }).start();
    EXPECT_EQ(WidthOf(first), 0);
    app.Step(0.1);
    EXPECT_EQ(WidthOf(first), 3);
    EXPECT_EQ(WidthOf(second), 3);
    EXPECT_EQ(ends, 1);
    EXPECT_THAT(percents, ElementsAre(0, 100));

    Load(Url, third).start();
    // The picture is there without a step of the app or a second request, because the file is
    // already cached.
    EXPECT_EQ(WidthOf(third), 3);
    EXPECT_EQ(app.web.requests.size(), 1);

    auto shown = third->sprite->texture;
    // The end of a clone must not take the texture away from the original. Only when the original
    // goes is the texture destroyed.
    DestroyNow(Clone(Ref(&third->Owner())));
    EXPECT_FALSE(shown->Destroyed());
    DestroyNow(&third->Owner());
    EXPECT_TRUE(shown->Destroyed());
    EXPECT_THAT(Errors(), ElementsAre());
}

TEST_F(PixvaneTest, ADownloadOutlivesTheOneWhoBeganIt) {
    auto image = MakeImage();
    // Holds back the answer, so that the request which began the download can be destroyed while
    // it is still running.
    app.web.Hold();
    Pixvane& first = Pixvane::Get().load(Url);
    first.start();
    Load(Url, image).start();
    DestroyNow(&first.Owner());
    app.web.Release();
    app.Step(0.1);
    EXPECT_EQ(WidthOf(image), 3);
}

TEST_F(PixvaneTest, WhatIsNoPictureIsNeverKept) {
    auto image = MakeImage();
    // Three answers that must not be cached: a real picture with status 404, a web page with
    // status 200, and a picture cut off after 40 bytes.
    for (WebResponse answer : {WebResponse{.status = 404, .body = AsText(TestPng())},
                               WebResponse{.status = 200, .body = "<html>Log in</html>"},
                               WebResponse{.status = 200, .body = AsText(TestPng()).substr(0, 40)}}) {
        app.web.On("GET", "champ", answer);
        Load(Url, image).start();
        Load(Url, image).start();
        app.Step(0.1);
        ASSERT_EQ(errors.size(), 2);
        EXPECT_TRUE(errors[0].starts_with("Error while downloading the image : ")) << errors[0];
        // Both requests share the failed download. The first reports the cause, the second only
        // that loading failed.
        EXPECT_EQ(errors[1], "Loading image file has been failed.");
        errors.clear();
        EXPECT_EQ(CachedFiles(), 0);
    }
    app.web.On("GET", "champ", {.status = 200, .body = AsText(TestPng())});
    Load(Url, image).start();
    app.Step(0.1);
    EXPECT_EQ(WidthOf(image), 3);

    // Damages the one cached file. The next load reports the failure and removes the file, so the
    // damage cannot be met twice.
    Data().Write("pixvane/" + Data().List("pixvane").at(0), "damaged since");
    Load(Url, image).start();
    EXPECT_THAT(Errors(), ElementsAre("Loading image file has been failed."));
    EXPECT_EQ(CachedFiles(), 0);
}

TEST_F(PixvaneTest, AnErrorShowsItsPlaceholder) {
    auto placeholder = std::make_shared<Texture>(7, 7);
    auto image = MakeImage();
    // An empty address and one without a host fail as soon as they are started, each with its own
    // message.
    for (auto url : {"", "champ.png"}) Load(url, image).setErrorPlaceholder(placeholder).start();
    EXPECT_THAT(Errors(),
                ElementsAre("Url has not been set. Use 'load' funtion to set image url.", "Url is not correct."));
    EXPECT_EQ(WidthOf(image), 7);
    DestroyNow(&image->Owner());
    // The placeholder belongs to the caller and so outlives the image that showed it.
    EXPECT_FALSE(placeholder->Destroyed());
}

TEST_F(PixvaneTest, AFileThatIsNotToBeKeptGoesWithItsLastRequest) {
    std::vector<size_t> files;
    auto request = [&](Ref<Image> image) {
        Load(Url, image).setCached(false).withEndAction([&](auto) { files.push_back(CachedFiles()); }).start();
    };
    request(MakeImage());
    request(MakeImage());
    app.Step(0.1);
    // The file is still there when the first request ends, because the second needs it, and is
    // gone when the second ends.
    EXPECT_THAT(files, ElementsAre(1, 0));

    app.web.Hold();
    Pixvane& left = Load(Url, {}).setCached(false);
    left.start();
    // The only request goes before the answer arrives, so the file must not stay behind.
    DestroyNow(&left.Owner());
    app.web.Release();
    app.Step(0.1);
    EXPECT_EQ(CachedFiles(), 0) << "nobody wants it any more";

    Pixvane::Get().load(Url).start();
    app.Step(0.1);
    EXPECT_EQ(CachedFiles(), 1);
    Pixvane::ClearCache("https://cdn/champ%20one.png");
    EXPECT_EQ(CachedFiles(), 0);
}

TEST_F(PixvaneTest, ALoaderRemovesItselfAndNothingElse) {
    auto image = MakeImage();
    // Without an argument Get makes an object for the loader, and with one it adds the loader to
    // the object given. The first kind takes its object along when it goes, the second removes
    // just itself and leaves the image.
    Ref<Pixvane> own = &Pixvane::Get().load(Url).into(image), added = &Pixvane::Get(&image->Owner()).load(Url);
    added->into(image);
    Ref<SceneObject> ownObject = &own->Owner();
    own->start();
    added->start();
    // The loaders are still present after 0.4 s and gone by 0.7 s, so they do not vanish the
    // moment the picture is shown.
    app.Run(0.4);
    EXPECT_TRUE(own && added);
    app.Run(0.3);
    EXPECT_TRUE(!ownObject && !added && image);
}

TEST_F(PixvaneTest, FadesIn) {
    auto image = MakeImage();
    // The fade ends at the alpha that the image had before, not at 1.
    image->color.a = 0.5f;
    auto renderer = SceneObject::Make()->Add<MeshRenderer>();
    renderer->materials = {std::make_shared<Material>()};
    bool loaded = false;
    Load(Url, image).setFadeTime(1).withLoadedAction([&] { loaded = true; }).start();
    Pixvane::Get().load(Url).into(renderer).start();
    app.Step(0.25);
    EXPECT_EQ(image->color.a, 0);
    EXPECT_EQ(renderer->materials[0]->GetTexture()->Width(), 3);
    app.Step(0.5);
    // Half of the one-second fade has passed, so alpha is 0.5 times 0.5. The step after it
    // overshoots, and alpha stops at 0.5. The loaded action waits for the end of the fade.
    EXPECT_FLOAT_EQ(image->color.a, 0.25f);
    EXPECT_FALSE(loaded);
    app.Step(0.75);
    EXPECT_FLOAT_EQ(image->color.a, 0.5f);
    EXPECT_TRUE(loaded);
}

TEST_F(PixvaneTest, PlaysAnimatedPicturesOnItsOwnObject) {
    app.web.On("GET", "flag.gif", {.status = 200, .body = AsText(TestGif())});
    auto image = SceneObject::Make()->Add<RawImage>();
    bool loaded = false;
    // The loader sits on the image's own object, which is where the GliffoImage that plays the
    // frames is then found.
    Pixvane::Get(&image->Owner())
        .load("https://cdn/flag.gif")
        .into(image)
        .withLoadedAction([&] { loaded = true; })
        .start();
    app.Run(1);
    EXPECT_TRUE(loaded);
    ASSERT_TRUE(image->Get<GliffoImage>());
    EXPECT_EQ(image->Get<GliffoImage>()->nowState, GliffoImage::State::Playing);
}

TEST_F(PixvaneTest, JoinsADownloadWhoseFolderWasClearedHoweverTheHostIsWritten) {
    auto image = MakeImage();
    app.web.Hold();
    Load(Url, MakeImage()).start();
    // Clears the folder while the download is held back. The second request must still join it,
    // although its host is in capitals, and no new request may be sent.
    Data().Clear();
    Load("https://CDN/champ one.png", image).start();
    app.web.Release();
    app.Step(0.1);
    EXPECT_EQ(WidthOf(image), 3);
    EXPECT_EQ(app.web.requests.size(), 1);
}

TEST_F(PixvaneTest, UnpacksBesideTheMainThreadAndKeepsTheOrder) {
    constexpr const char* Other = "https://cdn/other.png";
    app.web.On("GET", "other", {.status = 200, .body = AsText(EncodePng(Bitmap(5, 5)))});
    auto image = MakeImage(), shown = MakeImage();
    Load(Url, shown).start();
    Load(Other, MakeImage()).start();
    app.Step(0.1);

    // From here on unpacking takes place in the background. The steps before have already put both
    // files into the cache.
    Background::Current->atOnce = false;
    auto finish = [&] {
        while (Background::Current->IsBusy()) app.Step(0.001);
    };
    Load(Url, image).start();
    EXPECT_EQ(WidthOf(image), 3) << "is on the screen already";
    // Destroys both images that show the picture, so the next load has to unpack the file again
    // and cannot show it at once.
    DestroyNow(&shown->Owner());
    DestroyNow(&image->Owner());
    image = MakeImage();
    Load(Url, image).start();
    Load(Other, image).start();
    EXPECT_EQ(WidthOf(image), 0);
    finish();
    // Both loads go into the same image, and the later request wins in whatever order the
    // unpacking ends.
    EXPECT_EQ(WidthOf(image), 5) << "was asked for last";

    Pixvane::ClearAllCachedFiles();
    // The address still contains "other" and gets the same answer, but the cache was emptied, so
    // it is downloaded again.
    Pixvane& cancelled = Load("https://cdn/other.png?new", image).setCached(false);
    cancelled.start();
    app.Step(0.1);
    EXPECT_EQ(CachedFiles(), 1);
    // Cancelled after the download but before the unpacking has finished. The file goes at once,
    // and the work that is still running must not report an error.
    DestroyNow(&cancelled.Owner());
    EXPECT_EQ(CachedFiles(), 0);
    finish();
    EXPECT_THAT(Errors(), ElementsAre());
}
