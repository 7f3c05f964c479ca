#pragma once

#include <random>
#include <vector>

#include "engine/draw/Graphic.h"
#include "engine/draw/Texture.h"

namespace engine {

/// Many small pictures that fly off and fade: sparkles, confetti, trails. Once they have left, they no longer follow
/// the object. Lengths are canvas units, and all but gravity grow with the object's scale. For a place of its own in
/// the drawing order, the object takes a canvas.
class ParticleSystem : public Graphic {
public:
    // Each reaches the systems below the object too.
    void play();
    void pause();
    void stop();  ///< no new ones; those in the air live on
    void clear();
    bool isPlaying() const { return _state == State::Playing; }
    bool isPaused() const { return _state == State::Paused; }
    std::size_t particleCount() const { return _particles.size(); }

    float duration() const { return _duration; }
    float startLifetime() const { return _startLifetime; }
    void setStartLifetime(float seconds) { _startLifetime = seconds; }
    /// Downwards, in canvas units per second per second.
    float gravity() const { return _gravity; }
    void setGravity(float gravity) { _gravity = gravity; }
    /// New ones per second.
    float rateOverTime() const { return _rateOverTime; }
    void setRateOverTime(float rate) { _rateOverTime = rate; }
    /// New ones per canvas unit that the object moves.
    float rateOverDistance() const { return _rateOverDistance; }
    void setRateOverDistance(float rate) { _rateOverDistance = rate; }
    /// Particles start all over this picture, where it isn't transparent; without one, within a box of 1 x 1.
    const Ref<Sprite>& shape() const { return _shape; }
    void setShape(Ref<Sprite> shape);
    Vec3 shapeScale() const { return _shapeScale; }
    void setShapeScale(Vec3 scale) { _shapeScale = scale; }

    Ref<Texture> texture() const override { return _sprite ? _sprite->texture() : nullptr; }

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override;
    void onUpdate() override;
    void buildMesh(Mesh& mesh) override;

private:
    enum class State { Stopped, Playing, Paused };
    struct Particle {
        Vec2 position, velocity;  // of the world
        float size, angle, spin;
        float age, lifetime;
        Color color;
    };

    template <class F>
    void each(F&& call);
    void findOpaque();
    void emit(int count);
    Vec2 startPlace();
    float random(float from, float to) { return std::uniform_real_distribution<float>(from, to)(_random); }

    Ref<Sprite> _sprite;
    float _duration = 1;
    bool _loops = false, _playsWhenEnabled = true;
    int _burst = 0;  ///< how many start at once when it begins
    float _rateOverTime = 0, _rateOverDistance = 0;
    float _startLifetime = 1;
    Vec2 _startSpeed, _startSize{10, 10};  ///< the least and the most
    float _spread = 360;                   ///< degrees around the upward direction
    float _spin = 0;                       ///< at most, degrees per second to either side
    float _gravity = 0;
    std::vector<Color> _colors;  ///< each takes one of them
    Ref<Sprite> _shape;
    Vec3 _shapeScale{1, 1, 1};

    State _state = State::Stopped;
    float _time = 0, _due = 0;  // a part of the next particle
    Vec2 _lastPlace;
    std::vector<Particle> _particles;
    std::vector<Vec2> _opaque;  // pixels of the shape
    std::minstd_rand _random;

    REFLECT(ParticleSystem, (Graphic), _sprite, _duration, _loops, _playsWhenEnabled, _burst, _rateOverTime,
            _rateOverDistance, _startLifetime, _startSpeed, _startSize, _spread, _spin, _gravity, _colors, _shape,
            _shapeScale)
};

}  // namespace engine
