/*
 * Plays GIF frames on a RawImage and checks their timing, who destroys them, and loading from
 * bytes or an address. The player passes through Loading to Playing, reaches Ready after its last
 * loop, and falls back to None when loading fails. Time moves only as the test steps the app.
 */
#include "game/common/images/GliffoImage.h"

#include "engine/ui/Widgets.h"
#include "engine/web/FakeWebClient.h"
#include "tests/support/Test.h"
#include "tests/support/TestPictures.h"

using namespace engine;
using namespace common;
using State = GliffoImage::State;

namespace {

struct GliffoImageTest : testing::Test {
    /// Three frames of 0.1 s.
    GliffoImage::GifTextures Frames() {
        GliffoImage::GifTextures frames;
        for (auto name : {"0", "1", "2"}) frames.push_back({std::make_shared<Texture>(Bitmap(1, 1), name), 0.1f});
        return frames;
    }
    // The texture's name tells which frame is on show. The names are one character long, which
    // lets the loop below compare just the last character.
    std::string Shown() { return image->texture ? image->texture->name : ""; }

    TestApp app;
    Ref<RawImage> image = SceneObject::Make()->Add<RawImage>();
    Ref<GliffoImage> player = GliffoImage::Get(&image->Owner(), false);
};

}

TEST_F(GliffoImageTest, ShowsItsFramesAsOftenAsAsked) {
    player->UpdateTextureList(Frames(), 2, 1, 1, true, true);
    std::string shown = Shown();
    for (int step = 0; step < 12; ++step) {
        // A step is shorter than the 0.1 s of a frame, so no frame is missed. Twelve steps make
        // 0.75 s, enough for two loops of 0.3 s.
        app.Step(0.0625);
        if (shown.substr(shown.size() - 1) != Shown()) shown += Shown();
    }
    EXPECT_EQ(shown, "012012");
    EXPECT_EQ(player->nowState, State::Ready);

    // A loop count of 0 plays without end: after 10 s it is still going.
    player->loopCount = 0;
    player->Play();
    app.Run(10);
    EXPECT_EQ(player->nowState, State::Playing);
    player->Play();
    EXPECT_TRUE(app.Logged("State is not READY."));
}

TEST_F(GliffoImageTest, DestroysOnlyFramesOfItsOwn) {
    auto own = Frames(), borrowed = Frames();
    player->UpdateTextureList(own, 0, 1, 1, true, true);
    // The last argument says whether the player owns the frames. Its own are destroyed once they
    // are replaced, while borrowed ones outlive even the player.
    player->UpdateTextureList(borrowed, 0, 1, 1, true, false);
    EXPECT_TRUE(own[0].texture->Destroyed());
    DestroyNow(player);
    EXPECT_FALSE(borrowed[0].texture->Destroyed());
}

TEST_F(GliffoImageTest, LoadsFilesAndSaysWhenItCannot) {
    int loaded = 0;
    image->GetRect().SetSize({100, 50});
    player->UpdateGifTexture(TestGif(), [&] { ++loaded; });
    EXPECT_EQ(player->nowState, State::Loading);
    app.Run(0.1);
    EXPECT_EQ(player->nowState, State::Playing);
    EXPECT_EQ(loaded, 1);
    EXPECT_EQ(image->GetRect().Size(), Vec2(50, 50));

    app.Expect("Gif texture get error.");
    // A PNG is refused here, and the player stops showing itself as Playing.
    player->UpdateGifTexture(TestPng(), nullptr);
    app.Run(0.1);
    EXPECT_EQ(player->nowState, State::None);

    app.Expect("File load error.\nThe server answered 404");
    app.web.On("GET", "https://cdn/missing.gif", {.status = 404});
    app.web.On("GET", "https://cdn/flag.gif", {.status = 200, .body = AsText(TestGif())});
    player->LoadFromUrl("https://cdn/missing.gif");
    app.Run(0.1);
    EXPECT_EQ(player->nowState, State::None);
    player->LoadFromUrl("https://cdn/flag.gif");
    app.Run(0.1);
    EXPECT_EQ(player->nowState, State::Playing);
}
