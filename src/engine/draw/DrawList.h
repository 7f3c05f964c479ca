#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/draw/Graphic.h"

namespace engine {

class Camera;
class Canvas;
class CanvasGroup;

/// What is to be drawn, in as few steps as its order allows. Everything is kept from frame to frame, and only what
/// changed is made anew. For the renderer.
class DrawList {
public:
    struct Point {
        Vec2 position;  ///< target pixels from the lower left
        Color32 color;
        Vec4 uv;
    };
    struct Extra {
        Vec4 uv1, uv2, uv3;
    };
    /// Triangles that are drawn at once. A mask opens and closes with a step of its own.
    struct Step {
        enum class Kind : std::uint8_t { Draw, OpenMask, CloseMask };
        Kind kind;
        int mask;  ///< the item that opened it, or -1
        int maskDepth;
        bool clipped;
        Rect clip;
        Ref<Material> material;
        Ref<Texture> texture;
        bool textured;
        std::uint32_t firstIndex, indexCount;
    };
    /// All that goes to one target.
    struct Pass {
        Ref<Camera> camera;  ///< none for the screen
        Ref<Texture> target;
        Vec2i size;
        std::size_t firstStep, endStep;
    };

    /// Brings everything up to date. False when nothing has changed since the last call.
    bool update(Vec2i screen);
    /// Where changes are seen on the screen, in pixels; `takeChanged` begins anew.
    Rect changed() const { return _changed; }
    Rect takeChanged() { return std::exchange(_changed, {}); }

    const std::vector<Pass>& passes() const { return _passes; }
    const std::vector<Step>& steps() const { return _steps; }
    const std::vector<Point>& points() const { return _points; }
    const std::vector<Extra>& extras() const { return _extras; }  ///< empty when no graphic has any
    const std::vector<std::uint32_t>& indices() const { return _indices; }

private:
    /// What the canvases looked like when the items were gathered.
    struct Layer {
        Canvas *canvas, *root;
        int order;
        bool overrides;
        Ref<Camera> camera;
        Ref<Texture> target;
        Color background;
    };
    struct Fade {
        const CanvasGroup* group;
        int outer;  // index, or -1
        float alpha;
    };
    /// Where something may be seen: the target, or what masks leave of it.
    struct Region {
        const RectTransform* rect;  // none for a whole target
        bool clips;
        int shape;  // the item whose picture is the mask, where the rectangle doesn't clip
        int outer;
        Rect visible, clip;
        bool clipped;
    };
    struct Place {
        int fade, region, mask, maskDepth;
    };
    struct Item {
        Graphic* graphic;
        const RectTransform* rect;
        Place place;
        Step::Kind kind;
        // What it was made of.
        std::uint32_t rectVersion, meshVersion;
        float alpha;
        Color tint;
        const Material* material;
        std::uint64_t look;  // of the material
        Ref<Texture> texture;
        bool textured;

        bool stale, visible, moved, changed;
        std::uint32_t firstPoint, pointCount;
        Rect bounds, seen;  // what regions leave of the bounds
        int step;
    };
    /// An object whose masks hold for what is gathered now.
    struct OpenMask {
        const Object* object;
        Graphic* shape;  // none for a rectangle alone
        Place outside, inside;
    };
    struct Entry {
        int item, next;
    };

    bool structureChanged();
    void gather(Vec2i screen);
    void gather(Object& object, Place place, const Canvas& canvas);
    void keepUnchanged(std::vector<Item>& before);
    OpenMask open(const Object& object, Graphic* shape, bool clips, const Place& outside);
    void close(const OpenMask& mask);
    Place enterMasksAbove(const Object& object, std::vector<OpenMask>& masks, Place place);
    void closeMasks(std::vector<OpenMask>& masks, std::size_t kept);
    void addItem(Graphic& graphic, const Place& place, Step::Kind kind);
    int fadeAbove(const Object& object);
    bool updateFades();
    bool updateRegions();
    bool updateItems();
    void transform();
    void transform(Item& item, const Mesh& mesh);
    void arrange();
    int stepFor(const Item& item, int index, const Pass& pass);
    void writeIndices();

    std::uint64_t _structure = ~0ull;
    std::vector<Layer> _layers;
    std::vector<Fade> _fades;
    std::vector<Region> _regions;
    std::vector<Item> _items;
    std::vector<std::size_t> _passEnds;  // items
    std::vector<Pass> _passes;
    std::vector<Step> _steps;
    std::vector<Point> _points;
    std::vector<Extra> _extras;
    std::vector<std::uint32_t> _indices;
    Rect _changed;

    // A coarse grid over the target finds the items that lie below another.
    static constexpr int GridSide = 16;
    std::array<int, GridSide * GridSide> _grid;
    std::vector<Entry> _gridEntries;
};

}  // namespace engine
