#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/motion/Motion.h"

namespace engine {

/// Places and turns are added to those that a bone has in the template; the others multiply its own.
enum class BoneChannel { X, Y, Turn, Scale, ScaleX, ScaleY, Alpha };
ENUM_NAMES(BoneChannel, X, Y, Turn, Scale, ScaleX, ScaleY, Alpha)

struct BoneTrack {
    Ref<RectTransform> bone;
    BoneChannel channel = BoneChannel::X;
    std::vector<Vec2> keys;  ///< seconds and value, by time; the first and the last value hold beyond them
    Ease ease = inOutSine;   ///< from each key to the next

    float valueAt(float seconds) const;

    REFLECT(BoneTrack, (), bone, channel, keys, ease)
};

struct SkeletonClip {
    std::string name;
    std::vector<BoneTrack> tracks;

    REFLECT(SkeletonClip, (), name, tracks)
};

/// Moves the objects below its own, the bones, along key frames that a template gives. A bone carries its children and
/// turns about its pivot.
///
///     "Skeleton": { "animations": [ { "name": "wave", "tracks": [
///         { "bone": "Arm/Hand", "channel": "Turn", "keys": [[0, 0], [0.2, 30], [0.5, 0]] } ] } ] }
class Skeleton : public Component {
public:
    /// Up to its last key; none when there is no such animation.
    std::optional<float> duration(std::string_view name) const;
    /// Once, in place of what plays; its last pose stays. An unknown name does nothing, here and below.
    void play(std::string_view name);
    void pose(std::string_view name, float seconds);
    /// Leaves the bones where they are.
    void stop() { _playing.stop(); }

private:
    struct Rest {
        Ref<RectTransform> bone;
        Vec2 position;
        Vec3 scale;
        float turn, alpha;
    };

    const SkeletonClip* find(std::string_view name) const;
    void rememberRest();
    void apply(const SkeletonClip& clip, float seconds);

    std::vector<SkeletonClip> _animations;
    std::vector<Rest> _rest;
    Animation _playing{this};

    REFLECT(Skeleton, (Component), _animations)
};

}  // namespace engine
