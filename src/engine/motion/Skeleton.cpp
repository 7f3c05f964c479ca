/*
 * Poses bones from key frames: the bones go back to their rest values, then the tracks of one clip
 * are laid on top. `play` lets a tween run through the seconds of the clip, `pose` takes one
 * moment of it, and both end in `apply`. The rest values are read before the first pose changes
 * anything.
 */
#include "engine/motion/Skeleton.h"

#include <algorithm>

#include "engine/draw/Graphic.h"
#include "engine/motion/Tween.h"

namespace engine {

namespace {

// Works on what the bone has now, so tracks combine: a rest turn of 10 and a value of 30 give 40,
// and Scale 2 with ScaleX 3 makes x six times its rest.
void change(RectTransform& bone, BoneChannel channel, float value) {
    using enum BoneChannel;
    const Vec3 scale = bone.scale();
    switch (channel) {
        case X:
            return bone.setAnchoredPosition(bone.anchoredPosition() + Vec2(value, 0));
        case Y:
            return bone.setAnchoredPosition(bone.anchoredPosition() + Vec2(0, value));
        case Turn:
            return bone.setRotation(bone.rotation().z + value);
        case Scale:
            return bone.setScale({scale.x * value, scale.y * value, scale.z});
        case ScaleX:
            return bone.setScale({scale.x * value, scale.y, scale.z});
        case ScaleY:
            return bone.setScale({scale.x, scale.y * value, scale.z});
        case Alpha:
            if (auto* graphic = bone.get<Graphic>()) graphic->setAlpha(graphic->alpha() * value);
    }
}

}  // namespace

// Needs at least one key, and keys in order of time. Between (0.2, 30) and (0.5, 0), 0.35 is half
// way, which `inOutSine` leaves at a half, so the value is 15. Of two keys at the same time the
// later in the list counts, so the division has no zero below it.
float BoneTrack::valueAt(float seconds) const {
    const auto next = std::ranges::upper_bound(keys, seconds, {}, &Vec2::x);
    if (next == keys.begin()) return next->y;
    const Vec2 last = *(next - 1);
    if (next == keys.end()) return last.y;
    return last.y + (next->y - last.y) * ease((seconds - last.x) / (next->x - last.x));
}

const SkeletonClip* Skeleton::find(std::string_view name) const {
    const auto found = std::ranges::find(_animations, name, &SkeletonClip::name);
    return found == _animations.end() ? nullptr : &*found;
}

std::optional<float> Skeleton::duration(std::string_view name) const {
    const SkeletonClip* clip = find(name);
    if (!clip) return std::nullopt;
    float seconds = 0;
    for (const BoneTrack& track : clip->tracks)
        if (!track.keys.empty()) seconds = std::max(seconds, track.keys.back().x);
    return seconds;
}

void Skeleton::play(std::string_view name) {
    const SkeletonClip* clip = find(name);
    if (!clip) return;
    const float length = *duration(name);
    // The value is the time in the clip, so it must run evenly; easing is up to the tracks. The
    // tween keeps a pointer into `_animations`.
    _playing.play(tween(0.f, length, [this, clip](float seconds) { apply(*clip, seconds); }).over(length).ease(linear));
}

void Skeleton::pose(std::string_view name, float seconds) {
    if (const SkeletonClip* clip = find(name)) apply(*clip, seconds);
}

void Skeleton::rememberRest() {
    // Takes the bones of all clips, so that one clip also undoes what another left behind.
    for (const SkeletonClip& clip : _animations) {
        for (const BoneTrack& track : clip.tracks) {
            const auto& bone = track.bone;
            if (!bone || std::ranges::any_of(_rest, [&](const Rest& rest) { return rest.bone == bone; })) continue;
            const auto* graphic = bone->get<Graphic>();
            _rest.push_back(
                {bone, bone->anchoredPosition(), bone->scale(), bone->rotation().z, graphic ? graphic->alpha() : 1});
        }
    }
}

void Skeleton::apply(const SkeletonClip& clip, float seconds) {
    if (_rest.empty()) rememberRest();
    for (const Rest& rest : _rest) {
        if (!rest.bone) continue;
        rest.bone->setAnchoredPosition(rest.position);
        rest.bone->setScale(rest.scale);
        rest.bone->setRotation(rest.turn);
        if (auto* graphic = rest.bone->get<Graphic>()) graphic->setAlpha(rest.alpha);
    }
    for (const BoneTrack& track : clip.tracks)
        if (track.bone && !track.keys.empty()) change(*track.bone, track.channel, track.valueAt(seconds));
}

}  // namespace engine
