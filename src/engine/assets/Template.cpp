/*
 * Reads a template from JSON into a tree of `TemplateNode`s and builds copies of objects from it.
 * `Template::fill` runs a `TemplateReader`, which merges used templates, own members and changes
 * into one finished tree, so that building knows nothing of "use" or "set". Values that are the
 * same for all copies are read then; the others are kept as text, which `TemplateBuilder` reads
 * for each copy. Building goes over the tree twice, in `tree` and in `wire`, which match nodes to
 * objects by position alone. `_top` is set last and is null while the template is first being
 * read.
 */
#include "engine/assets/Template.h"

#include "engine/app/Application.h"
#include "engine/assets/AssetScope.h"
#include "engine/object/ObjectLife.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Layout.h"

namespace engine {

namespace {

struct FieldText {
    Value value;
    std::string file;  ///< for messages
};

/// A field's value, made once; or the text to read it from for each copy, when it refers to the copy's own objects.
struct FieldValue {
    // Counted from the start of the whole component object; it also tells which earlier value a
    // later one replaces.
    std::size_t offset;
    const ValueType* type;
    // Exactly one of these two is set. Copied nodes share them, so what they point to must not
    // change once made.
    std::shared_ptr<const void> constant;
    std::shared_ptr<const FieldText> text;
};

struct ComponentNode {
    const TypeInfo* type;
    std::size_t number;  ///< among those of the same type on the object
    // Only what the data sets; other fields keep what the component was created with.
    std::vector<FieldValue> fields;
};

/// What "rect" may say.
struct Place {
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, position, sizeDelta{100, 100};
    float z = 0;
    Vec3 scale{1, 1, 1}, rotation;
};

}  // namespace

struct TemplateNode {
    std::string name = "Object";
    std::string file;  ///< that uses it, for messages
    Ref<AssetSource> source;
    bool active = true;
    Place place;
    std::vector<ComponentNode> components;
    // Held by value, so assigning a node copies the whole tree below it.
    std::vector<TemplateNode> children;
};

struct TemplateReader {
    AssetSource& source;
    std::string file;
    AssetScope scope;

    // Later steps win over earlier ones: first the used template, then this node's own members,
    // then "set", which can therefore reach the children that "use" brought as well as those added
    // here.
    void node(TemplateNode& node, const Value& value) {
        if (const Value* use = value.find("use")) {
            const auto& used = dynamic_cast<Template&>(scope.asset(*use, typeOf<Template>()));
            // A template is kept before it is filled, so one that leads back to itself, directly
            // or through others, is found here with `_top` still null.
            if (!used._top) throw ValueError(use->line(), "\"" + use->asString() + "\" uses itself");
            // A full copy: the changes that follow touch this node and not the used template.
            node = *used._top;
        }
        // This is for the node itself; children from the used template keep the file and source
        // they were read with.
        node.file = file;
        node.source = &source;
        for (const auto& [key, part] : value.members()) {
            if (key != "use" && key != "set") member(node, key, part);
        }
        if (const Value* changes = value.find("set"))
            for (const auto& [path, part] : changes->members()) change(node, path, part);
    }

    /// "Icon/Image.sprite", "Icon.active", "Image.sprite", ".rect", "Icon.rect"; or "Icon.children", which adds to
    /// those there are
    void change(TemplateNode& top, std::string_view path, const Value& value) {
        TemplateNode* node = &top;
        // Splits at the last dot, then walks down the children. "Icon/Image.sprite" gives the
        // place "Icon/Image" and the field "sprite"; if "Icon" is a child and "Image" is none of
        // its children, the walk stops and "Image" is taken for a component of Icon. ".rect" has
        // an empty place and means the top itself.
        const auto dot = path.rfind('.');
        if (dot == std::string_view::npos)
            throw ValueError(value.line(), "\"" + std::string(path) + "\" names no field");
        std::string_view place = path.substr(0, dot);
        const std::string_view field = path.substr(dot + 1);
        while (!place.empty()) {
            const auto slash = place.find('/');
            const auto name = place.substr(0, slash);
            // Of several children with the same name the first is taken, and a child goes before a
            // component of that name.
            const auto child = std::find_if(node->children.begin(), node->children.end(),
                                            [&](const auto& c) { return c.name == name; });
            if (child == node->children.end()) break;
            node = &*child;
            place = slash == std::string_view::npos ? std::string_view() : place.substr(slash + 1);
        }
        // The whole place named objects, so the field is a key that a node in a file could have:
        // "rect", "active" or a component's name.
        if (place.empty()) return member(*node, field, value);
        const TypeInfo* type = typeOn(*node, place);
        if (!type)
            throw ValueError(value.line(),
                             "\"" + std::string(place) + "\" is neither a child nor a component of " + node->name);
        // Number 0: where an object has several components of the type, this reaches the first.
        setField(component(*node, *type, 0, value), field, value);
    }

    void member(TemplateNode& node, std::string_view key, const Value& value) {
        if (key == "name") {
            node.name = value.asString();
        } else if (key == "active") {
            node.active = value.asBool();
        } else if (key == "rect") {
            readPlace(node.place, value);
        } else if (key == "children") {
            // Appends, so children of a used template stay in front. `this->` is needed because
            // the parameter hides the method.
            for (const Value& child : value.items()) this->node(node.children.emplace_back(), child);
        } else {
            const TypeInfo* type = typeOn(node, key);
            if (!type || !type->is<Component>())
                throw ValueError(value.line(), "there is no component \"" + std::string(key) + "\"");
            if (!type->canCreate()) throw ValueError(value.line(), type->shortName() + " can't be made");
            if (!value.isArray()) return fields(component(node, *type, 0, value), value);
            // An element changes the component of its number or adds it. Where a used template has
            // two, a list of three changes both and adds a third.
            for (std::size_t i = 0; i < value.items().size(); ++i)
                fields(component(node, *type, i, value), value.items()[i]);
        }
    }

    /// What a used template has put on the object goes before other classes of that name.
    const TypeInfo* typeOn(const TemplateNode& node, std::string_view name) const {
        for (const ComponentNode& component : node.components)
            if (component.type->shortName() == name) return component.type;
        return findType(name, file);
    }

    ComponentNode& component(TemplateNode& node, const TypeInfo& type, std::size_t number, const Value& value) {
        // The reference is good only until another component is added to the node, as the vector
        // may move its elements.
        for (auto& component : node.components)
            if (component.type == &type && component.number == number) return component;
        return node.components.emplace_back(ComponentNode{&type, number, {}});
    }

    void fields(ComponentNode& component, const Value& value) {
        for (const auto& [name, part] : value.members()) setField(component, name, part);
    }

    void setField(ComponentNode& component, std::string_view name, const Value& value) {
        const Field* field = component.type->field(name);
        if (!field)
            throw ValueError(value.line(), fmt::format("{} has no field \"{}\"", component.type->shortName(), name));
        FieldValue made{field->offset, field->type, nullptr, nullptr};
        // A mistake in such a value shows up only when a copy is built; one in a constant shows up
        // when the file is loaded.
        if (field->type->perCopy()) {
            made.text = std::make_shared<FieldText>(value, file);
        } else {
            const auto constant = field->type->create();
            field->type->read(value, constant.get(), scope);
            made.constant = constant;
        }
        // Drops the earlier value, so a field is there at most once and the last one set counts.
        std::erase_if(component.fields, [&](const FieldValue& old) { return old.offset == made.offset; });
        component.fields.push_back(std::move(made));
    }

    static void readPlace(Place& place, const Value& value) {
        // x runs from 0 at the left to 1 at the right, y from 0 at the bottom to 1 at the top.
        static constexpr struct {
            std::string_view name;
            float x, y;
        } Points[] = {{"center", .5f, .5f}, {"top", .5f, 1},       {"bottom", .5f, 0},
                      {"left", 0, .5f},     {"right", 1, .5f},     {"top-left", 0, 1},
                      {"top-right", 1, 1},  {"bottom-left", 0, 0}, {"bottom-right", 1, 0}};
        const auto numbers = [](const Value& from, std::span<float> to) { readNumbers(from, to); };
        Insets margin;
        // Starts from what `place` already holds, such as the values of a used template. Order
        // matters: "at" and "stretch" overwrite the anchors, so "anchorMin" and "anchorMax" count
        // only when they come after them.
        for (const auto& [key, part] : value.members()) {
            if (key == "at" || key == "stretch") {
                const std::string& where = part.asString();
                // "all" leaves the pivot as it was, unlike the other places.
                if (key == "stretch" && where == "all") {
                    place.anchorMin = {0, 0};
                    place.anchorMax = {1, 1};
                    place.sizeDelta = {0, 0};
                    continue;
                }
                const auto point =
                    std::find_if(std::begin(Points), std::end(Points), [&](const auto& p) { return p.name == where; });
                const bool corner = where.find('-') != std::string::npos;
                if (point == std::end(Points) || (key == "stretch" && corner))
                    throw ValueError(part.line(), "there is no place \"" + where + "\"");
                // "left" gives (0, 0.5) for both anchors and the pivot. Stretched, the anchors
                // become (0, 0) and (0, 1) and the height in `sizeDelta` 0, while the width stays.
                // "top" stretched runs from (0, 1) to (1, 1) instead.
                place.anchorMin = place.anchorMax = place.pivot = {point->x, point->y};
                if (key == "at") continue;
                // Along an edge, or across the middle: "left" and "right" stand upright, the others lie.
                const bool upright = where == "left" || where == "right";
                (upright ? place.anchorMin.y : place.anchorMin.x) = 0;
                (upright ? place.anchorMax.y : place.anchorMax.x) = 1;
                (upright ? place.sizeDelta.y : place.sizeDelta.x) = 0;
            } else if (key == "margin") {
                // One number for all sides, two for left and right and for top and bottom, or all four.
                float v[4];
                if (part.isArray() && part.items().size() == 2) {
                    float pair[2];
                    numbers(part, pair);
                    margin = {pair[0], pair[0], pair[1], pair[1]};
                } else {
                    numbers(part, v);
                    margin = {v[0], v[1], v[2], v[3]};
                }
            } else if (key == "width") {
                place.sizeDelta.x = static_cast<float>(part.asNumber());
            } else if (key == "height") {
                place.sizeDelta.y = static_cast<float>(part.asNumber());
            } else if (key == "z") {
                place.z = static_cast<float>(part.asNumber());
            } else if (key == "rotation" && part.isNumber()) {
                // A single number turns about the z axis; this has to be tested before the next
                // branch, which expects a list.
                place.rotation = {0, 0, static_cast<float>(part.asNumber())};
            } else if (key == "scale" || key == "rotation") {
                Vec3& out = key == "scale" ? place.scale : place.rotation;
                float v[3];
                if (part.isArray() && part.items().size() == 2) {
                    float pair[2];
                    numbers(part, pair);
                    out = {pair[0], pair[1], 1};
                } else {
                    numbers(part, v);
                    out = {v[0], v[1], v[2]};
                }
            } else {
                Vec2* out = key == "size"        ? &place.sizeDelta
                            : key == "position"  ? &place.position
                            : key == "pivot"     ? &place.pivot
                            : key == "anchorMin" ? &place.anchorMin
                            : key == "anchorMax" ? &place.anchorMax
                                                 : nullptr;
                // An unknown key is an error, so a misspelt one doesn't pass unnoticed.
                if (!out) throw ValueError(part.line(), "\"rect\" has no \"" + key + "\"");
                float v[2];
                numbers(part, v);
                *out = {v[0], v[1]};
            }
        }
        // Left until after the loop because margins depend on the final anchors and pivot,
        // wherever "margin" stands among the keys.
        if (margin == Insets()) return;
        // Margins shrink the stretched directions and push the others away from their edge.
        const auto apply = [](float& min, float& max, float& position, float& size, float pivot, float low,
                              float high) {
            // With low 10, high 30 and pivot 0.5 the size shrinks by 40 and the position moves by
            // 10 * 0.5 - 30 * 0.5 = -10. In a parent 200 wide that leaves 160, reaching from 10 to
            // 170.
            if (min != max) {
                size -= low + high;
                position += low * (1 - pivot) - high * pivot;
            } else if (min == 0) {
                // At an edge only the margin of that side counts; when both anchors lie between
                // the edges, such as at 0.5, margins have no effect.
                position += low;
            } else if (min == 1) {
                position -= high;
            }
        };
        apply(place.anchorMin.x, place.anchorMax.x, place.position.x, place.sizeDelta.x, place.pivot.x, margin.left,
              margin.right);
        // y points up, so the bottom margin is the low one.
        apply(place.anchorMin.y, place.anchorMax.y, place.position.y, place.sizeDelta.y, place.pivot.y, margin.bottom,
              margin.top);
    }
};

/// Builds one copy: first all objects and components, then the fields, so that they can refer to anything in it.
class TemplateBuilder final : public ReadScope {
public:
    static Object& build(const TemplateNode& top, Object* parent) {
        // Comes before anything is made, so a throw here leaves nothing to undo. Until `settle`,
        // the copy belongs to `made`, which destroys it when a field can't be read.
        Object::checkParent(parent);
        std::unique_ptr<Object> made = tree(top);
        TemplateBuilder().wire(top, *made);
        return Object::settle(std::move(made), parent);
    }

private:
    static std::unique_ptr<Object> tree(const TemplateNode& node) {
        std::unique_ptr<Object> object(new Object(node.name));
        object->_active = node.active;
        RectTransform& rect = *object->_rect;
        const Place& place = node.place;
        rect._anchorMin = place.anchorMin;
        rect._anchorMax = place.anchorMax;
        rect._pivot = place.pivot;
        rect._anchoredPosition = place.position;
        rect._sizeDelta = place.sizeDelta;
        rect._z = place.z;
        rect._scale = place.scale;
        rect._rotation = place.rotation;
        // Attached in the order of the node, behind the rectangle that the object already has;
        // `wire` counts on these positions.
        for (const ComponentNode& component : node.components) object->attach(Object::createComponent(*component.type));
        object->_children.reserve(node.children.size());
        for (const TemplateNode& child : node.children) {
            object->_children.push_back(tree(child));
            // The object stays where it is when its `unique_ptr` is handed on, so this pointer
            // remains good.
            object->_children.back()->_parent = object.get();
        }
        return object;
    }

    // Walks node and object side by side, so both must still have the shape that `tree` gave them.
    // The whole copy exists by now, so a field can also refer to objects later in the tree.
    void wire(const TemplateNode& node, Object& object) {
        for (std::size_t i = 0; i < node.components.size(); ++i) {
            const ComponentNode& wanted = node.components[i];
            Component& component = *object._components[i + 1];  // behind the rectangle
            // `dynamic_cast<void*>` gives the start of the whole object, from which offsets count;
            // its `Component` part may lie elsewhere in it.
            auto* start = static_cast<char*>(dynamic_cast<void*>(&component));
            for (const FieldValue& field : wanted.fields) {
                if (field.constant) {
                    field.type->assign(start + field.offset, field.constant.get());
                    continue;
                }
                // Reading calls back into `object`, `asset` and `source` below, which work from
                // these two, so they must be set first.
                _here = &object;
                _source = node.source;
                try {
                    field.type->read(field.text->value, start + field.offset, *this);
                } catch (const ValueError& error) {
                    // When the text comes from a used template, both files are named: "menu.json:
                    // button.json:12: reason". Otherwise it is "menu.json:12: reason".
                    const std::string user = node.file == field.text->file ? "" : node.file + ": ";
                    throw std::runtime_error(
                        fmt::format("{}{}:{}: {}", user, field.text->file, error.line, error.what()));
                }
            }
        }
        for (std::size_t i = 0; i < node.children.size(); ++i) wire(node.children[i], *object._children[i]);
    }

    Object& object(const Value& path) override {
        // The search starts at the object that carries the component, so each copy finds its own
        // objects.
        if (Object* found = _here->find(path.asString())) return *found;
        throw ValueError(path.line(), "there is no \"" + path.asString() + "\" below " + _here->name());
    }
    Asset& asset(const Value& name, const TypeInfo& wanted) override {
        return source().resolve(name.asString(), wanted);
    }
    AssetSource& source() override { return _source ? *_source : app().assets().files(); }

    Object* _here = nullptr;
    Ref<AssetSource> _source;  // of the field being read
};

Template::Template() = default;
Template::~Template() = default;

// The name must be set already, as messages are made from it. The tree is put in place only when
// complete; if reading throws, `_top` stays as it was.
void Template::fill(const Value& value, AssetSource& source) {
    TemplateReader reader{source, name() + ".json", AssetScope(source)};
    auto top = std::make_unique<TemplateNode>();
    reader.node(*top, value);
    _top = std::move(top);
}

const TemplateNode& Template::top() const {
    // Reached when something asks for the content while `fill` is still running, since the
    // template can already be found by then.
    if (!_top) throw std::logic_error(name() + " is still being read");
    return *_top;
}

Object& Template::instantiate(Object* parent) const {
    return TemplateBuilder::build(top(), parent);
}

bool Template::has(const TypeInfo& component) const {
    const auto& all = top().components;
    // Looks at the top object only, not at its children; a base class matches too.
    return std::any_of(all.begin(), all.end(), [&](const ComponentNode& c) { return c.type->is(component); });
}

std::vector<const TypeInfo*> Template::componentTypes() const {
    std::vector<const TypeInfo*> types;
    // In the order of creation, with a type listed as often as the object has it.
    for (const ComponentNode& component : top().components) types.push_back(component.type);
    return types;
}

// Null can mean two things: no matching component sets the field, or its value is read for each
// copy and so has no constant. Otherwise the answer points to the template's own value, which the
// caller must not free.
const void* Template::value(const TypeInfo& component, std::string_view name, const ValueType& type) const {
    for (const ComponentNode& node : top().components) {
        if (!node.type->is(component)) continue;
        const Field* field = node.type->field(name);
        // The answer is an untyped pointer, so the field must have exactly the type that the
        // caller will take it for.
        if (!field || field->type->id != type.id)
            throw std::invalid_argument(component.shortName() + " has no such field " + std::string(name));
        // If this component doesn't set the field, the search goes on with the next one that
        // matches.
        for (const FieldValue& value : node.fields)
            if (value.offset == field->offset) return value.constant.get();
    }
    return nullptr;
}

}  // namespace engine
