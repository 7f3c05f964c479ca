#pragma once

#include <cstdint>

#include "engine/base/Event.h"

namespace quillora::qgas {

/// Lets a caller follow what he has asked for.
class QGASRequest {
public:
    explicit QGASRequest(std::uint64_t id) : Id(id) {}

    const std::uint64_t Id;
    /// From 0 to 100; it only rises.
    int Progress() const { return _progress; }
    void SetProgress(int progress) {
        if (progress <= _progress) return;
        _progress = progress;
        OnProgressChanged.raise(progress);
    }
    engine::Event<int> OnProgressChanged;
    /// A resource that was downloaded for this has been stored, or could not be.
    engine::Event<bool> CachedStateChanged;

private:
    int _progress = 0;
};

}  // namespace quillora::qgas
