#pragma once

#include <limits>
#include <map>
#include <memory>

#include "engine/base/Math.h"
#include "engine/object/Component.h"

namespace quillora::core {

class ISafeAreaDetector {
public:
    virtual ~ISafeAreaDetector() = default;
    /// While paused the answer stays as it is, unless forced.
    virtual bool PauseSafeAreaUpdate() const = 0;
    virtual void SetPauseSafeAreaUpdate(bool pause) = 0;
    virtual engine::Rect SafeArea(bool force) = 0;
};

/// Leaves out the status bar and a fixed strip at the bottom; asks the native side once in so many frames.
class SafeAreaDetectorAndroid : public ISafeAreaDetector {
public:
    SafeAreaDetectorAndroid(int safePointsBottom, int frameInterval)
        : _safePointsBottom(safePointsBottom), _frameInterval(frameInterval) {}
    bool PauseSafeAreaUpdate() const override { return _pause; }
    void SetPauseSafeAreaUpdate(bool pause) override { _pause = pause; }
    engine::Rect SafeArea(bool force) override;

private:
    int _safePointsBottom, _frameInterval;
    std::int64_t _lastUpdatedFrame = std::numeric_limits<std::int32_t>::min();
    int _lastUpdatedHeight = 0, _top = 0, _bottom = 0;
    bool _pause = false;
};

/// The engine's own safe area, kept for so many frames.
class SafeAreaDetectorIos : public ISafeAreaDetector {
public:
    explicit SafeAreaDetectorIos(int frameInterval, int iphone5TopSafeSpace = 32)
        : _frameInterval(frameInterval), _iphone5TopSafeSpace(iphone5TopSafeSpace) {}
    bool PauseSafeAreaUpdate() const override { return _pause; }
    void SetPauseSafeAreaUpdate(bool pause) override { _pause = pause; }
    engine::Rect SafeArea(bool force) override;

private:
    int _frameInterval, _iphone5TopSafeSpace;
    std::int64_t _lastUpdatedFrame = std::numeric_limits<std::int32_t>::min();
    int _lastUpdatedWidth = 0;
    engine::Rect _safeAreaCached;
    bool _pause = false;
};

/// The engine's own safe area, asked each time.
class SafeAreaDetectorGamebox : public ISafeAreaDetector {
public:
    bool PauseSafeAreaUpdate() const override { return _pause; }
    void SetPauseSafeAreaUpdate(bool pause) override { _pause = pause; }
    engine::Rect SafeArea(bool force) override;

private:
    bool _pause = false;
};

/// Never gives a larger area than the smallest valid one seen for the same screen size, so that layouts don't jump.
class SafeAreaMinSizeDetector : public ISafeAreaDetector {
public:
    explicit SafeAreaMinSizeDetector(std::shared_ptr<ISafeAreaDetector> detector)
        : _safeAreaDetector(std::move(detector)) {}
    bool PauseSafeAreaUpdate() const override { return _safeAreaDetector->PauseSafeAreaUpdate(); }
    void SetPauseSafeAreaUpdate(bool pause) override { _safeAreaDetector->SetPauseSafeAreaUpdate(pause); }
    engine::Rect SafeArea(bool force) override;

    /// Whether the area lies the same way as the screen.
    static bool IsValidSafeArea(engine::Vec2i screen, engine::Rect area);

private:
    std::map<std::pair<int, int>, engine::Rect> _safeAreas;
    std::shared_ptr<ISafeAreaDetector> _safeAreaDetector;
};

/// Stretches its rectangle over the safe area's height and the whole width.
class SafeAreaAnchors : public engine::Component {
public:
    void UpdateSafeArea();

protected:
    void onStarted() override;

private:
    REFLECT(SafeAreaAnchors, (engine::Component))
};

}  // namespace quillora::core
