#pragma once

#include <functional>
#include <utility>

#include "engine/draw/Texture.h"

namespace quillora::modules {

/// One use of a picture that several share. It is given back exactly once: when the lease is released, replaced or
/// destroyed. So a view keeps the lease for as long as it shows the picture, and an answer that comes too late is
/// simply dropped.
class PictureLease {
public:
    using GiveBack = std::function<void(engine::Sprite*)>;

    PictureLease() = default;
    PictureLease(engine::Ref<engine::Sprite> picture, GiveBack giveBack)
        : _picture(std::move(picture)), _giveBack(std::move(giveBack)) {}
    PictureLease(PictureLease&& other) noexcept
        : _picture(std::move(other._picture)), _giveBack(std::exchange(other._giveBack, nullptr)) {}
    PictureLease& operator=(PictureLease other) noexcept {
        std::swap(_picture, other._picture);
        std::swap(_giveBack, other._giveBack);
        return *this;
    }
    ~PictureLease() { Release(); }

    /// None in an empty lease.
    engine::Sprite* Picture() const { return _picture.get(); }
    explicit operator bool() const { return Picture() != nullptr; }

    void Release() {
        const auto picture = std::exchange(_picture, nullptr);
        if (const auto giveBack = std::exchange(_giveBack, nullptr)) giveBack(picture.get());
    }

private:
    engine::Ref<engine::Sprite> _picture;
    GiveBack _giveBack;
};

}  // namespace quillora::modules
