#include "game/common/lifetime/PersistentObjectManager.h"

#include "engine/text/ToText.h"

namespace common {

namespace {

Global<std::vector<Ref<SceneObject>>> persistentObjects;

void DestroyListed(Ref<SceneObject> object) {
    if (!object) return;
    LogLine("Destroying {} from PersistentObjectManager", object->name);
    Destroy(object);
}

}

void PersistentObjectManager::DontDestroyOnLoad(Ref<SceneObject> object, bool isImmortal) {
    KeepAcrossScenes(object);
    if (!isImmortal) persistentObjects->push_back(object);
    LogLine("Adding {} to PersistentObjectManager. Is immortal: {}", object->name, ToText(isImmortal));
}

void PersistentObjectManager::DestroyAll() {
    for (auto& object : std::exchange(*persistentObjects, {})) DestroyListed(object);
}

void PersistentObjectManager::DestroyObject(Ref<SceneObject> object) {
    auto& listed = *persistentObjects;
    auto found = std::find(listed.begin(), listed.end(), object);
    if (!object || found == listed.end()) return;
    listed.erase(found);
    DestroyListed(object);
}

void PersistentObjectManager::DestroyObjectsByName(const std::vector<std::string>& objectNames) {
    for (const std::string& name : objectNames) DestroyObject(FindObject(name));
}

}
