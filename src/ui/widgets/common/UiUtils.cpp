/*
 * Converts a rectangle's place into shares of the screen and back into the units of a full-screen
 * rectangle, so that the two may differ in size. GetRectCorners makes the shares, which
 * SetRectByCorners multiplies by the other rectangle's size.
 */
#include "ui/widgets/common/UiUtils.h"

#include "core/screen/ScreenUtils.h"
#include "engine/draw/Texture.h"

namespace quillora::widgets {

namespace {

/// World units are the pixels of what the camera draws to.
engine::Vec2 ToViewport(const engine::Camera& camera, engine::Vec3 world) {
    // A camera that draws to a texture is measured by that texture, not by the screen.
    const engine::Vec2i pixels = camera.target() ? camera.target()->size() : core::ScreenUtils::ScreenSize();
    return {world.x / static_cast<float>(pixels.x), world.y / static_cast<float>(pixels.y)};
}

}  // namespace

UiUtils::Corners UiUtils::GetRectCorners(const engine::RectTransform& rect, const engine::Camera* camera,
                                         bool isArabic) {
    Corners corners;
    const auto world = rect.worldCorners();
    if (camera) corners = {ToViewport(*camera, world[0]), ToViewport(*camera, world[2])};
    if (isArabic)
        for (engine::Vec2& corner : corners) corner.x = 1 - corner.x;
    return corners;
}

void UiUtils::SetRectByCorners(const Corners& corners, engine::Vec2& leftBottomCorner, engine::Vec2& sizeDelta,
                               const engine::RectTransform& fullScreenRect) {
    const engine::Vec2 screen = fullScreenRect.size(), diagonal = screen * (corners[1] - corners[0]);
    leftBottomCorner = screen * corners[0];
    // Mirrored corners run from right to left: x of 0.2 and 0.5 become 0.8 and 0.5, and the
    // difference is negative.
    sizeDelta = {std::abs(diagonal.x), std::abs(diagonal.y)};
}

}  // namespace quillora::widgets
