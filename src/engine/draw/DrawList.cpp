/*
 * Turns the canvases into passes, steps, points and indices for the renderer, redoing only what
 * has changed. Gathering walks the objects into a flat list of items, whose places are indices
 * into the fades, regions and items; these lists are filled with the outermost first and are
 * rebuilt together. Each update then compares alphas, regions and graphics with what was kept, and
 * where something differs it rewrites stale points, sorts the items into steps and lays out the
 * indices. Each stage reads what the one before it left, so their order is fixed.
 */
#include "engine/draw/DrawList.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "engine/object/ObjectLife.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace engine {

namespace {

// Rectangles that don't meet give a size of 0, not a negative one: x from 0 to 10 and x from 20 to
// 30 give x 20 and width 0.
Rect intersection(Rect a, Rect b) {
    const Vec2 min{std::max(a.x, b.x), std::max(a.y, b.y)};
    const Vec2 max{std::min(a.xMax(), b.xMax()), std::min(a.yMax(), b.yMax())};
    return {min.x, min.y, std::max(0.f, max.x - min.x), std::max(0.f, max.y - min.y)};
}

/// Both, where they aren't empty.
Rect around(Rect a, Rect b) {
    // An empty rectangle would stretch the result to its corner, so it is passed over.
    if (a.width <= 0 || a.height <= 0) return b;
    if (b.width <= 0 || b.height <= 0) return a;
    return Rect::between({std::min(a.x, b.x), std::min(a.y, b.y)},
                         {std::max(a.xMax(), b.xMax()), std::max(a.yMax(), b.yMax())});
}

bool encloses(Rect outer, Rect inner) {
    return inner.x >= outer.x && inner.y >= outer.y && inner.xMax() <= outer.xMax() && inner.yMax() <= outer.yMax();
}

/// What a component means for drawing. Asked of thousands at once, so the answer is kept for each class.
enum class Role : std::uint8_t { None, Graphic, CanvasGroup, Canvas, Mask, RectMask };

// Keyed by the dynamic type, so the casts run once for each class. The first match wins, and None
// is kept too, which spares unrelated components the casts on later calls.
Role roleOf(Component& component) {
    static std::unordered_map<std::type_index, Role> known;
    const auto [place, isNew] = known.try_emplace(typeid(component), Role::None);
    if (!isNew) return place->second;
    return place->second = dynamic_cast<Graphic*>(&component)       ? Role::Graphic
                           : dynamic_cast<CanvasGroup*>(&component) ? Role::CanvasGroup
                           : dynamic_cast<Canvas*>(&component)      ? Role::Canvas
                           : dynamic_cast<Mask*>(&component)        ? Role::Mask
                           : dynamic_cast<RectMask*>(&component)    ? Role::RectMask
                                                                    : Role::None;
}

}  // namespace

bool DrawList::update(Vec2i screen) {
    // The screen's pass is the last one, so its size is the one to compare.
    const bool gathered = structureChanged() || (!_passes.empty() && _passes.back().size != screen);
    if (gathered) gather(screen);
    // Each looks at everything, so none may be skipped.
    const bool faded = updateFades(), uncovered = updateRegions(), redrawn = updateItems();
    if (!gathered && !faded && !uncovered && !redrawn) return false;
    // The points give the bounds by which shape masks cut, so they come before the second look at
    // the regions. Then arrange uses those regions to choose steps, and writeIndices needs the
    // counts that arrange has summed up.
    transform();
    updateRegions();  // by the pictures of this frame
    arrange();
    writeIndices();
    return true;
}

bool DrawList::structureChanged() {
    const std::uint64_t now = app().objectLife().structureVersion();
    bool changed = std::exchange(_structure, now) != now;
    // The saved canvases are followed only while the version holds. Once it has moved, the loop
    // stops before touching them, and gather makes the layers anew.
    for (const Layer& layer : _layers) {
        if (changed) break;
        const Ref<Camera>& camera = layer.root->camera();
        changed = layer.order != layer.canvas->sortingOrder() || layer.overrides != layer.canvas->overrideSorting() ||
                  layer.camera != camera ||
                  (camera && (layer.target != camera->target() || layer.background != camera->background()));
    }
    return changed;
}

void DrawList::gather(Vec2i screen) {
    // Read before the passes are cleared. Old items are matched only when both lists hold nothing
    // but a screen of the same size; otherwise the whole screen counts as changed.
    const bool wasOnlyScreen = _passes.size() == 1 && _passes.front().size == screen;
    std::vector<Item> before = std::exchange(_items, {});
    _items.reserve(before.size());
    _layers.clear();
    _fades.clear();
    _regions.clear();
    _passes.clear();
    _passEnds.clear();
    for (Canvas* canvas : Canvas::inDrawingOrder()) {
        Canvas& root = canvas->rootCanvas();
        const Ref<Camera>& camera = root.camera();
        _layers.push_back({canvas, &root, canvas->sortingOrder(), canvas->overrideSorting(), camera,
                           camera ? camera->target() : nullptr, camera ? camera->background() : Color()});
    }
    // Gathers all layers with the same target as the given one; an empty layer stands for the
    // screen. The region added first is the whole target. It has no rectangle, so updateRegions
    // leaves it as it is.
    const auto passFor = [&](const Layer& first) {
        const bool toScreen = !first.target;
        const Vec2i size = toScreen ? screen : first.target->size();
        _passes.push_back({toScreen ? nullptr : first.camera, first.target, size, 0, 0});
        _regions.push_back({nullptr, false, -1, -1, {0, 0, float(size.x), float(size.y)}, {}, false});
        const int whole = static_cast<int>(_regions.size()) - 1;
        std::vector<OpenMask> masks;
        for (const Layer& layer : _layers) {
            Canvas& canvas = *layer.canvas;
            if (layer.target != first.target || (layer.camera && !layer.camera->isActiveAndEnabled())) continue;
            if (canvas.isDrawnWithParent()) continue;
            Place place = enterMasksAbove(canvas.object(), masks, {-1, whole, -1, 0});
            place.fade = fadeAbove(canvas.object());
            gather(canvas.object(), place, canvas);
        }
        // Masks don't stay open from one pass to the next. They are closed before the end is
        // noted, so that their closing items still belong to this pass.
        closeMasks(masks, 0);
        _passEnds.push_back(_items.size());
    };
    // Canvases that share a texture share one pass, and the first of them with an active camera
    // lends it that camera.
    for (const Layer& layer : _layers) {
        const auto known = [&](const Pass& pass) { return pass.target == layer.target; };
        if (layer.target && layer.camera->isActiveAndEnabled() && std::none_of(_passes.begin(), _passes.end(), known))
            passFor(layer);
    }
    passFor({});  // the screen comes last, as it shows the others' textures
    if (wasOnlyScreen && _passes.size() == 1)
        keepUnchanged(before);
    else
        _changed = {0, 0, float(screen.x), float(screen.y)};
}

/// What is drawn before and after the objects that came or went is as it was.
void DrawList::keepUnchanged(std::vector<Item>& before) {
    const auto keep = [](Item& now, Item& old) {
        if (now.graphic != old.graphic || now.rect != old.rect || now.kind != old.kind) return false;
        // The new place stays, since its indices belong to the lists that were just rebuilt.
        const Place place = now.place;
        now = std::move(old);
        now.place = place;
        return true;
    };
    // Matched from both ends: with A B C D before and A X C D now, A is kept from the front, D and
    // C from the back. The area of B is marked as changed here, that of X later in arrange.
    std::size_t first = 0, end = before.size(), newEnd = _items.size();
    while (first < std::min(end, newEnd) && keep(_items[first], before[first])) ++first;
    while (first < std::min(end, newEnd) && keep(_items[newEnd - 1], before[end - 1])) --end, --newEnd;
    for (; first < end; ++first) _changed = around(_changed, before[first].seen);
}

// For canvases gathered on their own, whose walk doesn't pass through the objects above them. The
// recursion adds the outer group before the inner one, as updateFades needs.
int DrawList::fadeAbove(const Object& object) {
    const Object* parent = object.parent();
    if (!parent) return -1;
    const auto* group = parent->get<CanvasGroup>();
    if (!group || !group->isActiveAndEnabled()) return fadeAbove(*parent);
    const int outer = group->ignoreParentGroups() ? -1 : fadeAbove(*parent);
    _fades.push_back({group, outer, -1});
    return static_cast<int>(_fades.size()) - 1;
}

void DrawList::gather(Object& object, Place place, const Canvas& canvas) {
    if (!object.active()) return;
    const Mask* mask = nullptr;
    const RectMask* rectMask = nullptr;
    Graphic* shape = nullptr;
    // All components are read before anything is added, since a group or mask counts wherever it
    // stands among them. A group also fades the graphics of its own object, while masks hold only
    // for the children.
    for (const auto& owned : object.components()) {
        Component& component = *owned;
        const Role role = roleOf(component);
        if (role == Role::Canvas && &component != &canvas) {
            // A disabled canvas hides its whole branch. One with its own order is gathered from
            // its own layer, so walking on here would add it twice.
            const auto& inner = static_cast<Canvas&>(component);
            if (!inner.enabled() || inner.overrideSorting()) return;
        }
        if (!component.isActiveAndEnabled()) continue;
        if (role == Role::CanvasGroup) {
            const auto& group = static_cast<CanvasGroup&>(component);
            _fades.push_back({&group, group.ignoreParentGroups() ? -1 : place.fade, -1});
            place.fade = static_cast<int>(_fades.size()) - 1;
        } else if (role == Role::Mask) {
            mask = &static_cast<Mask&>(component);
        } else if (role == Role::RectMask) {
            rectMask = &static_cast<RectMask&>(component);
        } else if (role == Role::Graphic && !shape) {
            shape = &static_cast<Graphic&>(component);
        }
    }
    for (const auto& component : object.components())
        if (component->isActiveAndEnabled() && roleOf(*component) == Role::Graphic &&
            (!mask || mask->showGraphic() || component.get() != shape))
            addItem(static_cast<Graphic&>(*component), place, Step::Kind::Draw);
    // A mask without an active graphic on its object has no shape, so it opens nothing.
    const OpenMask opened = open(object, mask ? shape : nullptr, rectMask != nullptr, place);
    for (std::size_t i = 0; i < object.childCount(); ++i) gather(object.child(i), opened.inside, canvas);
    close(opened);
}

DrawList::OpenMask DrawList::open(const Object& object, Graphic* shape, bool clips, const Place& outside) {
    Place inside = outside;
    if (shape) {
        // The shape is placed outside its own mask, so that only masks further out cut it. What
        // lies inside refers to this item and is one deeper: depth 0 becomes 1.
        addItem(*shape, outside, Step::Kind::OpenMask);
        inside.mask = static_cast<int>(_items.size()) - 1;
        ++inside.maskDepth;
    }
    if (shape || clips) {
        // Where an object has both kinds of mask, the region follows the rectangle. The shape's
        // index is read only when `clips` is false, and then there is a shape.
        _regions.push_back({&object.rect(), clips, inside.mask, outside.region, {}, {}, false});
        inside.region = static_cast<int>(_regions.size()) - 1;
    }
    return {&object, shape, outside, inside};
}

void DrawList::close(const OpenMask& mask) {
    if (mask.shape) addItem(*mask.shape, mask.outside, Step::Kind::CloseMask);
}

/// For a canvas with its own order. Masks stay open from one such canvas to the next, so that a hundred tiles in one
/// grid are still drawn together.
DrawList::Place DrawList::enterMasksAbove(const Object& object, std::vector<OpenMask>& masks, Place place) {
    std::vector<const Object*> wanted;  // the outermost first
    for (const Object* above = object.parent(); above; above = above->parent())
        if (maskShapeOf(*above) || hasRectMask(*above)) wanted.insert(wanted.begin(), above);
    // The open chain is compared from the outside in. With A B open and A C wanted, A stays open,
    // B is closed and C is opened inside A.
    for (std::size_t i = 0; i < wanted.size(); ++i) {
        if (i == masks.size() || masks[i].object != wanted[i]) {
            closeMasks(masks, i);
            masks.push_back(open(*wanted[i], maskShapeOf(*wanted[i]), hasRectMask(*wanted[i]), place));
        }
        place = masks[i].inside;
    }
    closeMasks(masks, wanted.size());
    return place;
}

void DrawList::closeMasks(std::vector<OpenMask>& masks, std::size_t kept) {
    // The innermost closes first, so openings and closings stay nested.
    for (; masks.size() > kept; masks.pop_back()) close(masks.back());
}

void DrawList::addItem(Graphic& graphic, const Place& place, Step::Kind kind) {
    Item& item = _items.emplace_back();
    item.graphic = &graphic;
    item.rect = &graphic.rect();
    item.place = place;
    item.kind = kind;
    // Below any alpha that shows, so a new item that starts out transparent doesn't count as a
    // change.
    item.alpha = -1;
    item.stale = true;
}

bool DrawList::updateFades() {
    bool changed = false;
    // An outer group stands before those inside it, so its product is ready: 0.5 within 0.5 gives
    // 0.25.
    for (Fade& fade : _fades) {
        const float alpha = fade.group->alpha() * (fade.outer < 0 ? 1 : _fades[fade.outer].alpha);
        changed |= std::exchange(fade.alpha, alpha) != alpha;
    }
    return changed;
}

bool DrawList::updateRegions() {
    bool changed = false;
    for (Region& region : _regions) {
        if (!region.rect) continue;
        const Region& outer = _regions[region.outer];
        const Rect own = region.clips ? region.rect->worldRectangle() : _items[region.shape].bounds;
        const Rect visible = intersection(own, outer.visible);
        region.clipped = region.clips || outer.clipped;
        // Only rectangles narrow the clip; a shape narrows `visible` alone, by its bounds. A
        // rectangle from 0 to 100 inside a clip from 50 to 200 leaves 50 to 100.
        region.clip = !region.clips ? outer.clip : outer.clipped ? intersection(own, outer.clip) : own;
        changed |= std::exchange(region.visible, visible) != visible;
    }
    return changed;
}

bool DrawList::updateItems() {
    bool changed = false;
    for (Item& item : _items) {
        Graphic& graphic = *item.graphic;
        const bool shows = item.kind == Step::Kind::Draw;
        // Mask shapes ignore fades, so that a faded group still masks its children.
        const float alpha = !shows || item.place.fade < 0 ? 1 : _fades[item.place.fade].alpha;
        const float oldAlpha = std::exchange(item.alpha, alpha);
        if (alpha <= 0) {  // what can't be seen waits with its mesh
            changed |= oldAlpha > 0;
            continue;
        }
        item.material = shows ? graphic.material().get() : nullptr;
        const std::uint64_t look = item.material ? item.material->_look : 0;
        const std::uint64_t oldLook = std::exchange(item.look, look);
        const bool moved = item.rectVersion != item.rect->version();
        // Called before the checks below, so a mesh that the graphic marks here is made in this
        // same update. A graphic that moves in one frame and rests in the next gets false, then
        // true.
        if (moved || item.moved) guarded([&] { graphic.onPlaceChanged(!moved); });
        item.moved = moved;
        const Color tint = graphic.tint(), oldTint = std::exchange(item.tint, tint);
        // The mesh version is compared as well, because another caller of mesh() may have rebuilt
        // it and cleared `_dirty` already.
        if (!item.stale && oldAlpha == alpha && oldTint == tint && oldLook == look && !graphic._dirty &&
            item.meshVersion == graphic._meshVersion && item.rectVersion == item.rect->version())
            continue;
        changed = item.changed = true;
        const Mesh& mesh = graphic.mesh();
        item.meshVersion = graphic._meshVersion;
        item.rect->toWorld();  // a version counts on only from what has been read
        item.rectVersion = item.rect->version();
        item.texture = graphic.texture();
        // Kept beside the reference, which can become empty when the texture is destroyed; the
        // item then still differs from one that had no texture.
        item.textured = static_cast<bool>(item.texture);
        item.pointCount = static_cast<std::uint32_t>(mesh.vertices.size());
        item.stale = true;
    }
    return changed;
}

void DrawList::transform() {
    std::uint32_t next = 0;
    for (Item& item : _items) {
        // Points lie packed in the order of the items. When one grows from 4 points to 8, those
        // after it shift by 4 and must be written again; the ones before it keep theirs through
        // the resize.
        item.stale |= item.firstPoint != next;
        item.firstPoint = next;
        next += item.pointCount;
    }
    _points.resize(next);
    if (!_extras.empty()) _extras.resize(next);
    for (Item& item : _items)
        if (item.stale && item.alpha > 0) transform(item, item.graphic->_mesh);
}

void DrawList::transform(Item& item, const Mesh& mesh) {
    const Transform2& world = item.rect->toWorld();
    // Inside out at first, so that the first vertex sets both corners.
    Vec2 min{1e30f, 1e30f}, max{-1e30f, -1e30f};
    bool opaque = false;
    // A tint alpha of 0.8 under a fade of 0.5 gives 0.4.
    const Color tint = item.tint.withAlpha(item.tint.a * item.alpha);
    const bool tinted = tint != Color();
    Point* point = _points.data() + item.firstPoint;
    for (const Vertex& vertex : mesh.vertices) {
        point->position = world.apply(vertex.position.xy());
        point->color = vertex.color;
        if (tinted) point->color = Color(vertex.color) * tint;
        point->uv = vertex.uv;
        opaque |= point->color.a != 0;
        min = {std::min(min.x, point->position.x), std::min(min.y, point->position.y)};
        max = {std::max(max.x, point->position.x), std::max(max.y, point->position.y)};
        ++point;
    }
    // Extras run parallel to the points, so the first mesh that has some makes room for all
    // points. Items without extras get empty ones.
    if (!mesh.extras.empty() && _extras.empty()) _extras.resize(_points.size());
    if (!_extras.empty())
        for (std::uint32_t i = 0; i < item.pointCount; ++i)
            _extras[item.firstPoint + i] =
                i < mesh.extras.size() ? Extra{mesh.extras[i].uv1, mesh.extras[i].uv2, mesh.extras[i].uv3} : Extra{};
    item.bounds = Rect::between(min, max);
    // A mesh whose points are all fully transparent is left out, unless it has a material, whose
    // shader may not go by vertex alpha, or is a mask, where the shape matters.
    item.visible = !mesh.indices.empty() && (opaque || item.material || item.kind != Step::Kind::Draw);
    item.stale = false;
}

void DrawList::arrange() {
    _steps.clear();
    std::size_t first = 0;
    for (std::size_t p = 0; p < _passes.size(); ++p) {
        Pass& pass = _passes[p];
        pass.firstStep = _steps.size();
        _grid.fill(-1);
        _gridEntries.clear();
        for (std::size_t i = first; i < _passEnds[p]; ++i) {
            Item& item = _items[i];
            const bool shows = item.kind == Step::Kind::Draw;
            const Region& region = _regions[item.place.region];
            const bool hidden = !item.visible || item.alpha <= 0 || !region.visible.overlaps(item.bounds);
            const Rect seen = hidden ? Rect() : intersection(item.bounds, region.visible);
            const Rect before = std::exchange(item.seen, seen);
            const bool changed = std::exchange(item.changed, false) || before != seen;
            // Both the old and the new area need repainting: an item that moves from x 0 to 10 to
            // x 20 to 30 marks 0 to 30.
            if (changed) _changed = around(_changed, around(before, seen));
            item.step = -1;
            // A mask gets its step even when hidden, because openings and closings must pair up
            // and the items inside look for theirs after it.
            if (shows && hidden) continue;
            item.step = stepFor(item, static_cast<int>(i), pass);
            _steps[item.step].indexCount += static_cast<std::uint32_t>(item.graphic->_mesh.indices.size());
        }
        first = _passEnds[p];
        pass.endStep = _steps.size();
    }
}

/// The earliest step that draws in the same way and isn't before anything that the item covers; else a new one.
int DrawList::stepFor(const Item& item, int index, const Pass& pass) {
    const Region& region = _regions[item.place.region];
    // An item wholly inside the clip needs no clipping and can join an unclipped step. With a clip
    // from 0 to 100, an item from 10 to 40 counts as unclipped, one from 90 to 120 as clipped.
    const bool clipped = region.clipped && !encloses(region.clip, item.bounds);
    if (item.kind == Step::Kind::Draw) {
        // On a target 800 wide, 125 falls into cell 2. What lies outside the target goes to the
        // cells at the edge, so overlaps there are still found.
        const auto cell = [](float at, int size) {
            return std::clamp(static_cast<int>(at * GridSide / static_cast<float>(size)), 0, GridSide - 1);
        };
        const int x0 = cell(item.bounds.x, pass.size.x), x1 = cell(item.bounds.xMax(), pass.size.x);
        const int y0 = cell(item.bounds.y, pass.size.y), y1 = cell(item.bounds.yMax(), pass.size.y);
        int earliest = item.place.mask < 0 ? static_cast<int>(pass.firstStep) : _items[item.place.mask].step + 1;
        for (int y = y0; y <= y1; ++y)
            for (int x = x0; x <= x1; ++x) {
                int& newest = _grid[y * GridSide + x];
                for (int e = newest; e >= 0; e = _gridEntries[e].next) {
                    const Item& below = _items[_gridEntries[e].item];
                    // The step of the covered item itself is allowed, not just the one after it:
                    // writeIndices goes by item order, so within a step the later item is still
                    // drawn on top.
                    if (below.step > earliest && below.bounds.overlaps(item.bounds)) earliest = below.step;
                }
                _gridEntries.push_back({index, newest});
                newest = static_cast<int>(_gridEntries.size()) - 1;
            }
        // Searched from the newest step back. With `earliest` 1 and matches at 1 and 3, step 3 is
        // taken. Openings and closings of masks skip all this and get a step of their own.
        for (int s = static_cast<int>(_steps.size()) - 1; s >= earliest; --s) {
            const Step& step = _steps[s];
            if (step.kind == Step::Kind::Draw && step.mask == item.place.mask && step.material == item.material &&
                step.textured == item.textured && step.texture == item.texture && step.clipped == clipped &&
                (!clipped || step.clip == region.clip))
                return s;
        }
    }
    _steps.push_back({item.kind, item.place.mask, item.place.maskDepth, clipped, region.clip,
                      const_cast<Material*>(item.material), item.texture, item.textured, 0, 0});
    return static_cast<int>(_steps.size()) - 1;
}

void DrawList::writeIndices() {
    std::uint32_t next = 0;
    for (Step& step : _steps) {
        // Counts of 6, 12 and 6 give starts of 0, 6 and 18. The count is set to 0 to serve as the
        // write position below, where it grows back to its full value.
        step.firstIndex = next;
        next += std::exchange(step.indexCount, 0);
    }
    _indices.resize(next);
    for (const Item& item : _items) {
        if (item.step < 0) continue;
        Step& step = _steps[item.step];
        std::uint32_t* out = _indices.data() + step.firstIndex + step.indexCount;
        // Mesh indices count from the item's own first point: 2 becomes 42 when that is 40. The
        // meshes must be the ones arrange counted, or the steps would run into each other.
        for (const std::uint32_t index : item.graphic->_mesh.indices) *out++ = item.firstPoint + index;
        step.indexCount += static_cast<std::uint32_t>(item.graphic->_mesh.indices.size());
    }
}

}  // namespace engine
