#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/IMeasured.h"

namespace engine {

// Layouts are computed once in every frame, after the late frame hooks: a group arranges its children anew when
// something that counts for it changed. Until then a child that code moved stays where it was put.

/// Computes all layouts at and below the object now, so that sizes can be read. An absent one is skipped.
void ForceRebuild(Ref<SceneObject> object);
void ForceRebuild(Ref<Component> component);

/// The same when this frame's layouts are computed.
void MarkForRebuild(Ref<SceneObject> object);
void MarkForRebuild(Ref<Component> component);

/// Brings all canvases up to date now.
void UpdateCanvases();

/// What the components of an object ask for; 0 where none has an opinion.
SizeWish WishOf(const SceneObject& object, int axis);

}
