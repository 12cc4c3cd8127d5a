#pragma once

#include <string>

#include "engine/content/ContentReference.h"
#include "game/character/ItemList.h"
#include "game/character/model/CharacterModelOptions.h"

namespace match {

class CharacterSelector;
class LoadingScreen;

/// Gets this app ready for matches without lobby, sign-in and back end, or makes it a match server.
class Preloader : public Component {
public:
    /// The settings that the harness plays with.
    static constexpr const char* environmentID = "3f1b7c52-8f0e-4d0b-9a53-6f2f0e5c9d18";

    std::string gameScene, serverScene;
    /// What the app has already, unless it names others.
    ContentReference<character::CharacterModelOptions> characterModels;
    Ref<CharacterSelector> menu;
    Ref<LoadingScreen> loadingScreen;

    Routine LoadClientObjects();
    Routine LoadServerObjects();
    /// For a button.
    void BecomeServer() { StartRoutine(LoadServerObjects()); }

    void OnCreated() override { StartRoutine(LoadClientObjects()); }

private:
    void ChooseChamps(const character::ItemList& options);
    static Routine LoadSettings();
    void OpenMenu();
};

}
