/*
 * Checks how asset requests turn into scene objects: when a template has to load, how often it is
 * used and who is answered. The fixture registers numbered templates and fills the two lookups
 * before a test asks; Tell then writes down the answers with the names of the objects. Requests
 * for a template not yet loaded wait for app.Run, while those for a loaded Rig are answered inside
 * the call.
 */
#include "engine/scene/Templates.h"
#include "game/core/content/ContentAssetHandler.h"
#include "game/core/content/ContentIdentifier.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/core/content/ContentSceneObjectInstantiator.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;
using testing::ElementsAre;
using ui::PanelType;

namespace {

struct InstantiatorTest : testing::Test {
    InstantiatorTest() {
        for (auto address : {"Rig", "Wallet"})
            Templates::Register(address, [this, address] {
                // Rig and Wallet share one counter, so a number also gives away objects that
                // nobody was told of.
                auto object = SceneObject::Make(fmt::format("{} {}", address, ++made));
                object->Add<ContentIdentifier>();
                return object;
            });
        ContentPanelLookup panels;
        // WalletPanel is listed twice and the later entry counts; Absent has no template, so
        // StoryPanel can't load.
        panels.panels = {{"WalletPanel", {"Old"}}, {"WalletPanel", {"Wallet"}}, {"StoryPanel", {"Absent"}}};
        panels.CreateLookup();
        SceneObject::Make()->Add<ContentAssetHandler>([](ContentAssetHandler& handler) {
            handler.contentAssetLookup.assets = {{ContentAssetType::CharacterRenderer, {"Rig"}}};
        });
    }

    /// Who was answered with which object.
    ContentSceneObjectInstantiator::OnCompleteDelegate Tell(std::string who) {
        return [this, who](Ref<SceneObject> object) {
            answers.push_back(who + ": " + (object ? object->name : "none"));
            objects.push_back(object);
        };
    }
    // Empties the list while handing it over, so the next check sees new answers alone.
    std::vector<std::string> Answers() { return std::exchange(answers, {}); }

    void AskForRig(std::string who) {
        ContentSceneObjectInstantiator::InstantiateAssetAsync(ContentAssetType::CharacterRenderer, {}, Tell(who));
    }
    void AskForPanel(PanelType type, std::string who, Ref<SceneObject> parent = {}) {
        ContentSceneObjectInstantiator::InstantiateAssetAsync(type, parent, Tell(who));
    }

    TestApp app;
    int made = 0;
    std::vector<std::string> answers;
    std::vector<Ref<SceneObject>> objects;
};

}

TEST_F(InstantiatorTest, AssetsAreMadeOnceForEachRequestInOrder) {
    AskForRig("a");
    AskForRig("b");
    // A request without a callback still makes its object, Rig 3, which is why c gets Rig 4.
    ContentSceneObjectInstantiator::InstantiateAssetAsync(ContentAssetType::CharacterRenderer, {}, nullptr);
    EXPECT_THAT(Answers(), ElementsAre());
    app.Run(0.1);
    AskForRig("c");
    EXPECT_THAT(Answers(), ElementsAre("a: Rig 1", "b: Rig 2", "c: Rig 4"));
}

TEST_F(InstantiatorTest, APanelThatIsLoadingIsMadeOnceForAllWhoAsk) {
    auto parent = SceneObject::Make("canvas");
    AskForPanel(PanelType::WalletPanel, "a", parent);
    // Unlike the Rig, a panel asked for twice while loading is made once; it hangs under the
    // parent of the first request.
    AskForPanel(PanelType::WalletPanel, "b");
    app.Run(0.1);
    EXPECT_THAT(Answers(), ElementsAre("a: Wallet 1", "b: Wallet 1"));
    EXPECT_EQ(objects[0]->Parent(), parent);
    EXPECT_EQ(objects[0]->Get<ContentIdentifier>()->AssetReference.address, "Wallet");
}

TEST_F(InstantiatorTest, ATemplateStaysLoadedUntilItsLastObjectIsGone) {
    AskForRig("a");
    AskForRig("b");
    app.Run(0.1);
    DestroyNow(objects[0]);
    AskForRig("c");
    EXPECT_THAT(Answers(), ElementsAre("a: Rig 1", "b: Rig 2", "c: Rig 3"));
    // With all three gone the template is let go, so d has to wait for a new load.
    for (auto& object : objects) DestroyNow(object);
    AskForRig("d");
    EXPECT_THAT(Answers(), ElementsAre());
    app.Run(0.1);
    EXPECT_THAT(Answers(), ElementsAre("d: Rig 4"));
}

TEST_F(InstantiatorTest, AFailedLoadAnswersEverybodyAndCanBeTriedAgain) {
    app.Expect("[Content] Absent can't be loaded");
    AskForPanel(PanelType::StoryPanel, "a");
    AskForPanel(PanelType::StoryPanel, "b");
    app.Run(0.1);
    EXPECT_THAT(Answers(), ElementsAre("a: none", "b: none"));

    // The failure isn't remembered: once a template exists, the next request succeeds.
    Templates::Register("Absent", [] { return SceneObject::Make("Story"); });
    AskForPanel(PanelType::StoryPanel, "c");
    app.Run(0.1);
    EXPECT_THAT(Answers(), ElementsAre("c: Story"));

    auto parent = SceneObject::Make();
    app.Expect("The parent of Wallet is gone");
    AskForPanel(PanelType::WalletPanel, "d", parent);
    DestroyNow(parent);
    // Rig 1 shows that no Wallet was made for the parent that is gone, and that the other request
    // went on regardless.
    AskForRig("e");
    app.Run(0.1);
    EXPECT_THAT(Answers(), ElementsAre("d: none", "e: Rig 1"));
}

TEST_F(InstantiatorTest, WhatIsNotListedIsLogged) {
    app.Expect("[Content] ");
    AskForPanel(PanelType::LaunchpadPanel, "a");
    ContentPanelLookup panels;
    // walletPanel with a small w names no panel type, so it is logged and left out; the new table
    // replaces the old, leaving one entry.
    panels.panels = {{"walletPanel", {"Wallet"}}, {"StoryPanel", {"Wallet"}}};
    panels.CreateLookup();
    app.Run(0.1);
    EXPECT_THAT(Answers(), ElementsAre());
    EXPECT_TRUE(app.Logged("[Content] LaunchpadPanel is null"));
    EXPECT_TRUE(app.Logged("walletPanel"));
    EXPECT_EQ(ContentPanelLookup::panelsLookup->size(), 1);
}
