/*
 * Simulates particles in world coordinates and turns each into one textured square. play() resets
 * the clock, the seed and the last place of a stopped system and emits its burst. From then on
 * onUpdate() moves and ages what is in the air, adds up the fractions of particles that are due
 * and hands the whole ones to emit(). The object's transform is applied once, at birth, and
 * buildMesh() maps the squares back into the object's own space, so those in the air stay put when
 * the object moves. A stopped system runs on until its last particle has died, while a paused one
 * stands still.
 */
#include "engine/draw/ParticleSystem.h"

#include "engine/app/Application.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace engine {

namespace {

constexpr float FadingPart = 0.3f;  // of a life, at its end
constexpr std::size_t MostParticles = 5000;

/// Pixels for one canvas unit, whatever the object's own scale.
float canvasScale(const Component& component) {
    auto* canvas = component.getInParents<Canvas>();
    return canvas ? canvas->rootCanvas().scaleFactor() : 1;
}

}  // namespace

template <class F>
void ParticleSystem::each(F&& call) {
    for (ParticleSystem* system : object().allInChildren<ParticleSystem>()) call(*system);
}

void ParticleSystem::play() {
    each([](ParticleSystem& system) {
        if (!system.isActiveAndEnabled() || system._state == State::Playing) return;
        // A paused system just goes on: its clock, its particles and its random sequence are kept,
        // and no second burst comes.
        if (std::exchange(system._state, State::Playing) == State::Paused) return;
        system._time = system._due = 0;
        // Taken anew, or the way moved since the last run would count as distance and release a
        // swarm at once.
        system._lastPlace = system.rect().position().xy();
        // Neighbours look different, and the same place looks the same again.
        system._random.seed(
            static_cast<unsigned>(std::lround(system._lastPlace.x) * 4099 + std::lround(system._lastPlace.y)));
        system.emit(system._burst);
    });
}
void ParticleSystem::pause() {
    each([](ParticleSystem& system) {
        // A stopped system stays stopped, so that a later play() starts it afresh instead of
        // resuming it.
        if (system._state == State::Playing) system._state = State::Paused;
    });
}
void ParticleSystem::stop() {
    each([](ParticleSystem& system) { system._state = State::Stopped; });
}
void ParticleSystem::clear() {
    each([](ParticleSystem& system) {
        system._particles.clear();
        system.markForRebuild();
    });
}

void ParticleSystem::onCreated() {
    findOpaque();
}
void ParticleSystem::onEnabled() {
    if (_playsWhenEnabled) play();
}
void ParticleSystem::onDisabled() {
    _state = State::Stopped;
    _particles.clear();
    markForRebuild();
}

void ParticleSystem::setShape(Ref<Sprite> shape) {
    _shape = std::move(shape);
    findOpaque();
}

// Lists the pixels of the shape with an alpha of at least 128, counted from its lower left. An
// empty list makes startPlace() use the box.
void ParticleSystem::findOpaque() {
    _opaque.clear();
    if (!_shape || !_shape->texture()) return;
    const Picture picture = _shape->texture()->read();
    const Rect part = _shape->pixels();
    // The sprite counts rows from the bottom and the picture from the top: in a picture 64 high,
    // row 0 of a part at y = 0 is row 63.
    for (int y = 0; y < static_cast<int>(part.height); ++y)
        for (int x = 0; x < static_cast<int>(part.width); ++x)
            if (picture.at(static_cast<int>(part.x) + x, picture.size.y - 1 - static_cast<int>(part.y) - y).a > 127)
                _opaque.push_back({static_cast<float>(x), static_cast<float>(y)});
}

void ParticleSystem::onUpdate() {
    const float seconds = app().clock().deltaTime();
    if (_state == State::Paused || seconds <= 0 || (_state == State::Stopped && _particles.empty())) return;
    const float scale = canvasScale(*this);
    // Velocity changes before position, and the dead leave in the same pass. Gravity alone needs
    // the scale here, as emit() has already put it into the velocity.
    std::erase_if(_particles, [&](Particle& particle) {
        particle.velocity.y -= _gravity * scale * seconds;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
        particle.age += seconds;
        return particle.age >= particle.lifetime;
    });
    if (_state == State::Playing) {
        const Vec2 place = rect().position().xy();
        // At 20 a second and frames of 0.016 s, 0.32 is added each time: the fourth frame reaches
        // 1.28, emits one and keeps 0.28.
        _due += _rateOverTime * seconds + _rateOverDistance * (place - _lastPlace).length() / scale;
        _lastPlace = place;
        const float whole = std::floor(std::min(_due, static_cast<float>(MostParticles)));
        _due -= whole;
        emit(static_cast<int>(whole));
        _time += seconds;
        if (_time >= _duration) {
            // The overshoot is kept, so loops don't drift: with a duration of 1, a time of 1.02
            // goes on from 0.02.
            _time -= _duration;
            if (_loops)
                emit(_burst);
            else
                _state = State::Stopped;
        }
    }
    markForRebuild();
}

void ParticleSystem::emit(int count) {
    const Transform2& world = rect().toWorld();
    const float scale = std::hypot(world.a, world.c);
    // When the system is full, the rest of the count is dropped.
    for (; count > 0 && _particles.size() < MostParticles; --count) {
        // 90 degrees is straight up, so a spread of 60 gives 60 to 120. random() needs its bounds
        // in order: the least speed and size must not exceed the most, and _spin must not be
        // negative.
        const float direction = radians(90 + random(-0.5f, 0.5f) * _spread),
                    speed = random(_startSpeed.x, _startSpeed.y);
        Particle particle;
        particle.position = world.apply(startPlace());
        particle.velocity = world.applyDirection(Vec2{std::cos(direction), std::sin(direction)} * speed);
        particle.size = random(_startSize.x, _startSize.y) * scale;
        particle.angle = _spin == 0 ? 0 : random(0, 360);
        particle.spin = random(-_spin, _spin);
        particle.age = 0;
        particle.lifetime = _startLifetime;
        particle.color = _colors.empty() ? Color() : _colors[_random() % _colors.size()];
        _particles.push_back(particle);
    }
    markForRebuild();
}

Vec2 ParticleSystem::startPlace() {
    // A random point inside the pixel, so that a coarse shape doesn't show as a grid.
    const Vec2 inPixel{random(0, 1), random(0, 1)};
    if (_opaque.empty()) return (inPixel - Vec2{0.5f, 0.5f}) * _shapeScale.xy();
    const Vec2 middle = _shape->pixels().size() * 0.5f;
    return (_opaque[_random() % _opaque.size()] + inPixel - middle) / _shape->pixelsPerUnit() * _shapeScale.xy();
}

void ParticleSystem::buildMesh(Mesh& mesh) {
    const Transform2 toOwn = rect().toWorld().inverse();
    const Rect uv = _sprite ? _sprite->uv() : Rect{0, 0, 1, 1};
    for (const Particle& particle : _particles) {
        const float left = 1 - particle.age / particle.lifetime;
        Color shown = particle.color * color();
        // With a lifetime of 2 s the fading begins at 1.4 s; at 1.7 s, 0.15 is left and the alpha
        // is halved.
        shown.a *= std::min(1.f, left / FadingPart);
        const float angle = radians(particle.angle);
        const Vec2 side = Vec2{std::cos(angle), std::sin(angle)} * (particle.size * 0.5f), up{-side.y, side.x};
        const auto corner = [&](Vec2 at, float u, float v) { return mesh.add({toOwn.apply(at), shown, {u, v}}); };
        const std::uint32_t first = corner(particle.position - side - up, uv.x, uv.y);
        corner(particle.position - side + up, uv.x, uv.yMax());
        corner(particle.position + side + up, uv.xMax(), uv.yMax());
        corner(particle.position + side - up, uv.xMax(), uv.y);
        mesh.quad(first, first + 1, first + 2, first + 3);
    }
}

}  // namespace engine
