#pragma once

#include "engine/draw/Image.h"

namespace engine {

/// Covers the whole screen with its colour, but for a hole that follows its rectangle. The picture gives the hole its
/// shape: transparent where one looks through, and opaque all along its edges.
class InvertedMask : public Image {
protected:
    void buildMesh(Mesh& mesh) override;

private:
    REFLECT(InvertedMask, (Image))
};

}  // namespace engine
