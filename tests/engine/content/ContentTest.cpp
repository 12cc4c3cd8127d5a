/*
 * Checks the way from a catalogue to a loaded asset, scene or instance: which files are asked for,
 * where they may come from, what is kept on the device and how failures are told. The fixture
 * serves a small catalogue through the fake web client of its app. Most tests load a catalogue
 * first, then ask Content for an address or a label and let Finish step the app until the
 * operation has reported. Asked then shows which requests that took.
 */
#include "engine/content/Content.h"

#include <fstream>
#include <thread>

#include "engine/content/ContentReference.h"
#include "engine/crypto/Hash.h"
#include "engine/data/Record.h"
#include "engine/device/Device.h"
#include "engine/routine/Routines.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/text/Strings.h"
#include "engine/web/CurlWebClient.h"
#include "engine/web/FakeWebClient.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/Test.h"
#include "tests/support/TestApp.h"
#include "tests/support/TestWebServer.h"

using namespace engine;
using testing::ElementsAre;

// An asset that is read from JSON, where the speaker is a plain string that becomes the address of
// the reference.
struct Clip {
    std::string name;
    float length = 0;
    ContentReference<> speaker;
};
RECORD(Clip, name, length, speaker)

namespace {

const std::string remote = "https://cdn/game/v1/Android/catalogue.json";

struct ContentTest : testing::Test {
    ContentTest() {
        // Reads the member at each call, so a test can move the content elsewhere by assigning
        // `loadPath`.
        Content::LoadPath = [this] { return loadPath; };
        // Arena and Crowd depend on each other, Arena also needs "Shaders", which has no entry,
        // and the file of Intro leads out of the load path.
        web.On("GET", "catalogue.json", {.status = 200, .body = R"({"entries": [
            {"address": "Arena", "type": "scene", "labels": ["Match"], "file": "arena.bundle", "size": 30,
             "dependencies": ["Crowd", "Shaders"]},
            {"address": "Crowd", "type": "template", "labels": ["Match"], "file": "{cdn}/crowd.bundle", "size": 10,
             "dependencies": ["Arena"]},
            {"address": "Applause", "type": "audio", "labels": ["Audio", "Match"], "file": "applause.json"},
            {"address": "Intro", "type": "video", "labels": ["Audio"], "file": "../../secret"}]})"});
        // The bodies have exactly the sizes in the catalogue, 30 and 10; a body of another length
        // counts as a failed download.
        web.On("GET", "arena.bundle", {.status = 200, .body = std::string(30, 'a')});
        web.On("GET", "crowd.bundle", {.status = 200, .body = std::string(10, 'c')});
        web.On("GET", "applause.json", {.status = 200, .body = R"({"name": "Applause", "speaker": "Speaker"})"});
    }

    /// Steps until it is done and answers its error, having checked that it reports once.
    std::string Finish(const std::shared_ptr<Operation>& operation) {
        int reports = 0;
        operation->WhenDone([&] { ++reports; });
        EXPECT_EQ(reports, 0) << "inside the call";
        // An operation that needs more than these five steps fails the check below.
        for (int frame = 0; frame < 5; ++frame) app.Step(0.1);
        EXPECT_EQ(reports, 1);
        return operation->Error();
    }
    // Takes the requests out of the client, so the next call lists only newer ones.
    std::vector<std::string> Asked() {
        std::vector<std::string> urls;
        for (auto& request : std::exchange(web.requests, {})) urls.push_back(request.url);
        return urls;
    }

    TestApp app;
    TemporaryFolder folder;
    std::string loadPath = "https://cdn/game/v1";
    // Refers into `app`, which therefore has to be declared before it.
    FakeWebClient& web = app.web;
};

TEST_F(ContentTest, DownloadsWhatAnAddressOrLabelNeedsOnce) {
    // Turns the file of Crowd into a full URL, which is then used as it is instead of being put
    // behind the load path.
    Content::TransformFile = [](std::string file) { return Replace(file, "{cdn}", "https://other"); };
    EXPECT_EQ(Finish(Content::LoadCatalogue(remote)), "");
    // 30 for Arena and 10 for Crowd: the circle between them is counted once, and the unknown
    // dependency adds nothing.
    EXPECT_EQ(Content::SizeToDownload("Arena"), 40);
    // Drops the request for the catalogue, so that the next check sees only the downloads.
    Asked();

    web.Hold();
    // Both need Arena and Crowd, yet each file is asked for once. The label adds only Applause, as
    // Intro isn't labelled "Match".
    auto scene = Content::Download("Arena"), label = Content::Download("Match");
    app.Step(0.1);
    EXPECT_THAT(Asked(), ElementsAre("https://cdn/game/v1/arena.bundle", "https://other/crowd.bundle",
                                     "https://cdn/game/v1/applause.json"));
    EXPECT_EQ(scene->Progress(), 0);
    EXPECT_FALSE(scene->Done());
    web.Release();
    EXPECT_EQ(Finish(scene), "");
    EXPECT_TRUE(label->Succeeded());
    EXPECT_EQ(Content::SizeToDownload("Match"), 0);

    // What has been downloaded stays valid when the load path changes, so nothing is asked for
    // again.
    loadPath = "https://elsewhere";
    EXPECT_EQ(Finish(Content::Download("Match")), "");
    EXPECT_THAT(Asked(), ElementsAre());
    // The folder has no applause.json, so the clip can only come from the copy that was downloaded
    // before.
    loadPath = folder.path;
    EXPECT_EQ(Finish(Content::Load<Clip>("Applause")), "");
}

TEST_F(ContentTest, EveryFailureIsReportedOnceAndCanBeTriedAgain) {
    EXPECT_NE(Finish(Content::LoadCatalogue("https://cdn/missing")), "");
    EXPECT_NE(Finish(Content::LoadCatalogue(folder / "missing.json")), "");
    web.On("GET", "broken", {.status = 200, .body = R"({"entries": [1)"});
    EXPECT_NE(Finish(Content::LoadCatalogue("https://cdn/broken")), "");
    // The failures above must not stand in the way of the next attempt.
    EXPECT_EQ(Finish(Content::LoadCatalogue(remote)), "");

    app.Expect("there is no scene");
    EXPECT_NE(Finish(Content::Download("Unknown")), "");
    EXPECT_NE(Finish(Content::LoadScene("Applause")), "");
    EXPECT_NE(Finish(Content::Load<Bitmap>("Applause")), "");

    web.On("GET", "arena.bundle", {.status = 503});
    EXPECT_EQ(Finish(Content::Download("Arena")), "https://cdn/game/v1/arena.bundle: The server answered 503");
    // A status of 200 isn't enough: these 5 bytes are not the 30 that the catalogue promises, so
    // they must not be kept.
    web.On("GET", "arena.bundle", {.status = 200, .body = "short"});
    EXPECT_NE(Finish(Content::Download("Arena")), "");
    EXPECT_FALSE(Content::IsOnDevice("Arena"));
}

TEST_F(ContentTest, ADamagedFileNeverEntersTheCache) {
    // A catalogue with a single entry, whose hash is that of the given content. With "v1" only a
    // file that contains exactly this text is accepted.
    auto catalogue = [](std::string_view content) {
        return fmt::format(R"({{"entries": [{{"address": "Rules", "file": "rules.txt", "hash": "{}"}}]}})",
                           HexUpper(Sha256(content)));
    };
    web.On("GET", "rules.txt", {.status = 200, .body = "damaged"});
    web.On("GET", "catalogue.json", {.status = 200, .body = catalogue("v1")});
    Finish(Content::LoadCatalogue(remote));
    EXPECT_NE(Finish(Content::Load<std::string>("Rules")), "");
    web.On("GET", "rules.txt", {.status = 200, .body = "v1"});
    auto rules = Content::Load<std::string>("Rules");
    EXPECT_EQ(Finish(rules), "");
    EXPECT_EQ(rules->asset, "v1");

    // The same address now has another hash, so the stored "v1" no longer counts as being on the
    // device.
    web.On("GET", "catalogue.json", {.status = 200, .body = catalogue("v2")});
    Finish(Content::LoadCatalogue(remote));
    EXPECT_FALSE(Content::IsOnDevice("Rules"));
}

TEST_F(ContentTest, AnAssetStaysLoadedWhileItIsHeld) {
    Finish(Content::LoadCatalogue(remote));
    // Applause and Intro both have the label, but only Applause is of the type "audio".
    EXPECT_THAT(Content::Addresses("Audio", "audio"), ElementsAre("Applause"));

    ContentReference<Clip> reference("Applause");
    auto first = reference.Load();
    // While somebody holds the operation, asking again gives the same one, before it is done as
    // well as after. The asset is null until then.
    EXPECT_EQ(Content::Load<Clip>("Applause"), first);
    EXPECT_EQ(reference.Asset(), nullptr);
    Finish(first);
    EXPECT_EQ(Content::Load<Clip>("Applause"), first);
    ASSERT_TRUE(reference.IsLoaded());
    EXPECT_EQ(reference.Asset()->name, "Applause");
    EXPECT_EQ(reference.Asset()->speaker.address, "Speaker");

    // A weak pointer watches without holding: once the variable and the reference have let go,
    // nothing else may keep the asset loaded.
    std::weak_ptr<Operation> loaded = first;
    first.reset();
    reference.Release();
    EXPECT_TRUE(loaded.expired());
}

TEST_F(ContentTest, LocalFilesComeFromTheLoadPathOnly) {
    loadPath = folder / "packaged";
    std::filesystem::create_directories(loadPath + "/Android");
    // The file exists and contains valid JSON, so a refusal can't be due to a missing or
    // unreadable file.
    std::ofstream(folder / "secret") << "{}";
    std::ofstream(loadPath + "/applause.json") << R"({"name": "Local"})";
    std::ofstream(loadPath + "/Android/local.json") << R"({"entries": [
        {"address": "Applause", "file": "applause.json"}, {"address": "Up", "file": "../secret"},
        {"address": "Root", "file": ")" << folder / "secret"
                                                    << R"("}, {"address": "Url", "file": "file:///etc/passwd"}]})";
    EXPECT_EQ(Finish(Content::LoadCatalogue(loadPath + "/Android/local.json")), "");

    auto clip = Content::Load<Clip>("Applause");
    EXPECT_EQ(Finish(clip), "");
    EXPECT_EQ(clip->asset.name, "Local");
    // A path that leads upwards, an absolute path and a file URL all fail, each by its own way out
    // of the load path.
    for (auto address : {"Up", "Root", "Url"}) EXPECT_NE(Finish(Content::Load<std::string>(address)), "") << address;
    // The catalogue itself is held to the same rule. This path begins with the load path, so
    // comparing the beginning alone would accept it.
    EXPECT_NE(Finish(Content::LoadCatalogue(loadPath + "/../secret")), "");
    EXPECT_NE(Finish(Content::LoadCatalogue(folder / "secret")), "");
    // Local content, refused or not, never falls back to the web.
    EXPECT_THAT(Asked(), ElementsAre());
}

TEST_F(ContentTest, ASceneOpensWhenItsContentIsThere) {
    Finish(Content::LoadCatalogue(remote));
    Scenes::Register("Arena", [] { SceneObject::Make("net"); });
    SceneObject::Make("menu");
    web.Hold();
    auto scene = Content::LoadScene("Arena");
    // Asking again while the scene is loading joins the running operation; once it has opened, the
    // same call begins a new one.
    EXPECT_EQ(Content::LoadScene("Arena"), scene);
    app.Run(1);
    // The old scene stays until the content has arrived.
    EXPECT_TRUE(FindObject("menu"));
    web.Release();
    EXPECT_EQ(Finish(scene), "");
    EXPECT_TRUE(FindObject("net"));
    EXPECT_FALSE(FindObject("menu"));
    EXPECT_NE(Content::LoadScene("Arena"), scene);
}

TEST_F(ContentTest, AnAppMayEndWhileContentIsOnItsWay) {
    std::ofstream(folder / "local.json") << R"({"entries": [{"address": "Arena", "file": "arena.bundle"}]})";
    size_t objects = Object::LiveCount();
    for (bool real : {false, true}) {
        TestApp other;
        Content::LoadPath = [this] { return loadPath; };
        loadPath = folder.path;
        Content::LoadCatalogue(folder / "local.json");
        other.Step(0.1);

        other.web.Hold();
        if (real) Device::Current->SetWeb(std::make_unique<CurlWebClient>());
        // The catalogue has been read from the folder; only now does the load path turn to the
        // web, so the scene is still unfinished when `other` ends.
        loadPath = "https://localhost:1";
        auto scene = Content::LoadScene("Arena");
        other.Step(0.1);
        // Checked only with the held fake client, since the real one may already have failed to
        // connect.
        if (!real) EXPECT_FALSE(scene->Done());
    }
    EXPECT_EQ(Object::LiveCount(), objects);
}

// Reads the object only after the wait, when it has been made. The parameters are taken by value
// because a coroutine goes on after the call that began it, when references might no longer hold.
Routine Show(Ref<SceneObject> parent, std::shared_ptr<ContentInstance> instance) {
    co_await instance;
    instance->Object()->name = parent->name + "'s";
}

TEST_F(ContentTest, InstancesAreMadeUnderTheirParent) {
    Templates::Register("Crowd", [] {
        auto crowd = SceneObject::Make("crowd");
        crowd->transform.SetLocalPosition({1, 0, 0});
        return crowd;
    });
    auto arena = SceneObject::Make("arena");
    arena->transform.SetLocalPosition({5, 0, 0});

    auto instance = Content::Instantiate("Crowd", arena);
    StartPersistent(Show(arena, instance));
    app.Run(1);
    ASSERT_TRUE(instance->Succeeded());
    EXPECT_EQ(instance->Object()->Parent(), arena);
    // The template's own position of 1 is kept relative to the parent at 5, which gives 6.
    EXPECT_EQ(instance->Object()->transform.Position(), Vec3(6, 0, 0));
    EXPECT_EQ(instance->Object()->name, "arena's");

    auto now = Content::Instantiate("Crowd", arena);
    // Makes the instance within the call, without a step.
    EXPECT_TRUE(now->FinishNow());
    // Release removes an instance that is already there, and one that is released before it was
    // made never appears, so only that of `now` is left.
    instance->Release();
    auto released = Content::Instantiate("Crowd", arena);
    released->Release();
    app.Run(1);
    EXPECT_EQ(arena->Children(), std::vector{now->Object()});

    auto orphan = Content::Instantiate("Crowd", arena);
    // The parent goes before the instance is made: the operation must fail rather than leave a
    // crowd without a parent.
    DestroyNow(arena);
    EXPECT_NE(Finish(orphan), "");
    EXPECT_FALSE(FindObject("crowd"));
}

TEST_F(ContentTest, DownloadsFromARealServerWithProgress) {
    TestWebServer server;
    std::atomic<bool> open = false;
    // Holds the server's thread until `open` is true, so that the test can observe the unfinished
    // download.
    server.halfway = [&] { open.wait(false); };
    server.On("/v1/big", [](auto&) { return WebResponse{.status = 200, .body = std::string(1 << 20, 'b')}; });
    // The size equals the body of 1 << 20 bytes; a progress of 0.5 therefore means 524288 bytes.
    std::ofstream(folder / "big.json") << R"({"entries": [{"address": "Big", "file": "big", "size": 1048576}]})";
    Device::Current->SetWeb(
        std::make_unique<CurlWebClient>(CurlWebClient::Settings{.trustedRoots = server.TrustFile()}));
    loadPath = folder.path;
    Finish(Content::LoadCatalogue(folder / "big.json"));
    // Changed only after the catalogue is loaded, because a local catalogue has to lie within the
    // load path.
    loadPath = server.Url("/v1");

    auto download = Content::Download("Big");
    auto stepUntil = [&](auto done) {
        // Gives up after 20000 rounds, at least 20 seconds, so a stuck download fails the checks
        // instead of hanging. The sleep is needed because a step moves only the app's clock, while
        // the transfer takes real time.
        for (int i = 0; i < 20000 && !done(); ++i) {
            app.Step(0.001);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    stepUntil([&] { return download->Progress() == 0.5f; });
    EXPECT_FALSE(download->Done());
    open = true;
    // The store alone doesn't have to wake a thread that is blocked in `wait`.
    open.notify_all();
    stepUntil([&] { return download->Done(); });
    EXPECT_EQ(download->Error(), "");
    EXPECT_TRUE(Content::IsOnDevice("Big"));
}

}
