#pragma once

#include "engine/draw/ParticleSystem.h"

namespace quillora::postcard {

struct PostcardStageAnimationData {
    std::uint32_t EventId = 0, Stage = 0;
};

/// Brings a finished postcard to life while it is the one in front.
class PostcardStageAnimationBase : public engine::Component {
public:
    const PostcardStageAnimationData& Data() const { return _data; }

    virtual void Initialize(PostcardStageAnimationData data) { _data = data; }
    virtual void StartAnimation() = 0;
    virtual void StopAnimation() = 0;
    virtual void FinalizeAnimation() {}

private:
    PostcardStageAnimationData _data;

    REFLECT(PostcardStageAnimationBase, (engine::Component))
};

/// Particles all over the rectangle that it stands on.
class PostcardStageSparkles : public PostcardStageAnimationBase {
public:
    void StartAnimation() override {
        _particles->setShapeScale({rect().width(), rect().height(), 1});
        if (!_particles->isPlaying()) _particles->play();
    }
    void StopAnimation() override {
        if (!_particles) return;
        _particles->stop();
        _particles->clear();  // they would stay behind when the postcard slides away
    }

private:
    engine::Ref<engine::ParticleSystem> _particles;

    REFLECT(PostcardStageSparkles, (PostcardStageAnimationBase), _particles)
};

}  // namespace quillora::postcard
