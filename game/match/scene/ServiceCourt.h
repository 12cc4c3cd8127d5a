#pragma once

#include "engine/render/MeshRenderer.h"

namespace match {

/// Lights up where a serve has to land, and in lessons the front or back of a court.
class ServiceCourt : public engine::Component {
public:
    struct Highlight {
        engine::Ref<engine::SceneObject> holder;
        engine::Ref<engine::MeshRenderer> renderer;
    };
    Highlight serviceBox, front, back;

    /// Nothing in practice and lessons.
    void ShowService(bool playerServing, bool servingFromLeft);
    /// Mirrors the highlight into the right box.
    void SetServing(bool playerServing, bool servingFromLeft);
    void Show(bool show);
    void ShowBounds(bool inFront, bool show);
    void ShowOpponentBounds(float length);

private:
    void Fade(Highlight& highlight, bool show);
    engine::Routine ShowOpponentBoundsFor(float length);

    bool isVisible_ = false;
};

}
