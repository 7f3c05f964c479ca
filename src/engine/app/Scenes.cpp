#include "engine/app/Scenes.h"

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"

namespace engine {

Scene::Scene(std::string name, int index) : _name(std::move(name)), _index(index) {}
Scene::~Scene() = default;

Scenes::Scenes() : _current(std::make_unique<Scene>("", -1)), _persistent(std::make_unique<Scene>("persistent", -1)) {}
Scenes::~Scenes() = default;

void Scenes::add(std::string name, std::string templateName) {
    _entries.push_back({std::move(name), std::move(templateName)});
}

int Scenes::indexOf(std::string_view name) const {
    for (std::size_t i = 0; i < _entries.size(); ++i)
        if (_entries[i].name == name) return static_cast<int>(i);
    return -1;
}

Ref<Template> Scenes::Entry::content() const {
    if (templateName.empty()) return nullptr;
    return &dynamic_cast<Template&>(app().assets().get(templateName, typeOf<Template>()));
}

void Scenes::load(int index) {
    const Entry entry = _entries.at(index);
    while (!_current->_roots.empty()) _current->_roots.back()->destroy();
    _current->_name = entry.name;
    _current->_index = index;
    if (const Ref<Template> content = entry.content()) content->instantiate();
    onLoaded.raise(*_current);
}

void Scenes::destroyAll() {
    for (Scene* scene : {_current.get(), _persistent.get()})
        while (!scene->_roots.empty()) scene->_roots.back()->destroy();
}

void Scenes::loadLater(int index) {
    _waiting.push_back({index, _entries.at(index).content()});
}

void Scenes::loadWaiting() {
    for (const Waiting& each : std::exchange(_waiting, {})) guarded([&] { load(each.index); });
}

}  // namespace engine
