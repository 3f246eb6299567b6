#include "engine/scene/ObjectReader.h"

#include <array>
#include <optional>
#include <pugixml.hpp>

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/ObjectCopier.h"
#include "engine/scene/RectTransform.h"

namespace engine {

namespace {

std::vector<std::string_view> Split(std::string_view text, char mark) {
  std::vector<std::string_view> parts;
  while (!text.empty()) {
    const size_t end = text.find(mark);
    std::string_view part = text.substr(0, end);
    while (part.starts_with(' ') || part.starts_with('\n')) part.remove_prefix(1);
    while (part.ends_with(' ') || part.ends_with('\n')) part.remove_suffix(1);
    parts.push_back(part);
    if (end == std::string_view::npos) break;
    text.remove_prefix(end + 1);
  }
  return parts;
}

pugi::xml_node FirstElement(const pugi::xml_node& node) {
  return node.find_child([](const pugi::xml_node& child) { return child.type() == pugi::node_element; });
}

// Anchors by a text such as "top left", "stretch", "stretch bottom" or "left". An axis that the text doesn't name gets
// the middle.
struct Anchors {
  glm::vec2 min{0.5f}, max{0.5f}, pivot{0.5f};
};

std::optional<Anchors> ParseAnchors(std::string_view text) {
  std::array<float, 4> numbers{};
  if (field_text::ParseNumbers(text, numbers.data(), 4)) {
    return Anchors{{numbers[0], numbers[1]}, {numbers[2], numbers[3]}, glm::vec2(0.5f)};
  }
  Anchors anchors;
  const auto place = [&anchors](int axis, float at) {
    anchors.min[axis] = anchors.max[axis] = anchors.pivot[axis] = at;
  };
  const std::vector<std::string_view> words = Split(text, ' ');
  bool stretchesX = false, stretchesY = false, namesX = false, namesY = false;
  for (const std::string_view word : words) {
    if (word == "left")
      place(0, 0.0f), namesX = true;
    else if (word == "right")
      place(0, 1.0f), namesX = true;
    else if (word == "bottom")
      place(1, 0.0f), namesY = true;
    else if (word == "top")
      place(1, 1.0f), namesY = true;
    else if (word == "stretch")
      stretchesX = stretchesY = true;
    else if (word != "center")
      return std::nullopt;
  }
  if (stretchesX && !namesX) anchors.min.x = 0.0f, anchors.max.x = 1.0f;
  if (stretchesY && !namesY) anchors.min.y = 0.0f, anchors.max.y = 1.0f;
  return anchors;
}

// Lists the fields of one object while the object is read. A scene has thousands of objects, so each list reuses the
// memory of an earlier list.
class FieldsOf {
 public:
  template <class T>
  explicit FieldsOf(T& owner) : FieldsOf() {
    _list.Read(owner);
  }
  FieldsOf(void* record, const FieldType& type) : FieldsOf() { _list.ReadRecord(record, type); }
  ~FieldsOf() { Spare().push_back(std::move(_list)); }
  FieldsOf(const FieldsOf&) = delete;
  FieldsOf& operator=(const FieldsOf&) = delete;

  operator const FieldList&() const { return _list; }

 private:
  FieldsOf() {
    if (Spare().empty()) return;
    _list = std::move(Spare().back());
    Spare().pop_back();
  }
  static std::vector<FieldList>& Spare() {
    static std::vector<FieldList> spare;
    return spare;
  }

  FieldList _list;
};

}  // namespace

// Reads one file. Collects the objects by id, and the references to set once all objects exist.
class FileReader {
 public:
  // `keep` gets each definition before its fields are read.
  explicit FileReader(std::string path, std::function<void(std::shared_ptr<Definition>)> keep = nullptr)
      : _path(std::move(path)), _keep(std::move(keep)), _outer(std::exchange(_innermost, this)) {}
  ~FileReader() { _innermost = _outer; }
  FileReader(const FileReader&) = delete;
  FileReader& operator=(const FileReader&) = delete;

  bool Open(pugi::xml_document& document) {
    for (const FileReader* outer = _outer; outer; outer = outer->_outer) {
      if (outer->_path != _path) continue;
      LogError(_outer->_path + ".xml: " + _path + " would contain itself");
      return false;
    }
    std::string text;
    if (!Assets::ReadFile(_path + ".xml", text)) {
      LogError("There is no file " + _path + ".xml");
      return false;
    }
    const pugi::xml_parse_result result =
        document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) {
      const auto line = 1 + std::count(text.begin(), text.begin() + result.offset, '\n');
      LogError(_path + ".xml, line " + std::to_string(line) + ": " + result.description());
    }
    return static_cast<bool>(result);
  }

  SceneObject* ReadObject(const pugi::xml_node& node, Transform* parent);
  void ReadChildren(const pugi::xml_node& node, SceneObject* object, std::vector<SceneObject*>* roots);
  void ReadFields(const pugi::xml_node& node, const FieldList& fields, const std::string& where, bool strict);
  std::shared_ptr<Definition> ReadDefinition(const pugi::xml_node& node, std::string name);
  void SetReferences();

  // Called after the references are set. Parents are told before their children.
  void TellFieldsChanged(SceneObject& tree);
  void TellDefinitions();

 private:
  void Apply(const pugi::xml_node& node, SceneObject* object);
  void ReadTransform(const pugi::xml_node& node, SceneObject* object);
  void ReadComponent(const pugi::xml_node& node, SceneObject* object);
  void ReadValue(std::string_view text, void* value, const FieldType& type, const std::string& where);
  void ReadElement(const pugi::xml_node& node, void* value, const FieldType& type, const std::string& where);
  SceneObject* FindById(std::string_view id);
  Object* FindTarget(std::string_view reference, const FieldType& type, const std::string& where);
  void Complain(const std::string& where, const std::string& what) { LogError(_path + ".xml, " + where + ": " + what); }

  struct Pending {
    void* reference;
    const FieldType* type;
    std::string text;
    std::string where;
  };

  // The file that is being read right now. `_outer` is the file that needed this one. Only the main thread reads files.
  static inline FileReader* _innermost = nullptr;

  std::string _path;
  std::function<void(std::shared_ptr<Definition>)> _keep;
  std::vector<std::shared_ptr<Definition>> _definitions;  // all in this file, the outermost first
  FileReader* const _outer;
  std::vector<std::pair<std::string, SceneObject*>> _ids;
  std::vector<std::pair<std::string, SceneObject*>> _names;
  std::vector<Pending> _pending;
};

SceneObject* FileReader::ReadObject(const pugi::xml_node& node, Transform* parent) {
  SceneObject* object = nullptr;
  const std::string templatePath = node.attribute("template").value();
  const std::string name = node.attribute("name").value();
  if (!templatePath.empty()) {
    const Ref<SceneObject> original = Assets::LoadTemplate(templatePath);
    if (!original) {
      Complain(name, "no template " + templatePath);
      return nullptr;
    }
    object = ObjectCopier().Copy(*original);
    if (!name.empty()) object->name(name);
  } else {
    static constexpr const char* kRectangleMarks[] = {"anchors", "size", "margins", "pivot"};
    bool isRectangle = parent && dynamic_cast<RectTransform*>(parent);
    for (const char* mark : kRectangleMarks) isRectangle |= !node.attribute(mark).empty();
    object = SceneObject::MakeIdle(name.empty() ? node.attribute("id").value() : name,
                                   isRectangle ? SceneObject::Shape::Rectangle : SceneObject::Shape::AsParent);
  }
  if (parent) {
    if (templatePath.empty()) object->_layer = parent->object()->layer();
    object->transform()->Attach(parent);
    if (const auto before = node.attribute("before")) {
      const Ref<Transform> next = parent->Find(before.value());
      if (next)
        object->transform()->SetSiblingIndex(next->GetSiblingIndex());
      else
        Complain(name, std::string("nothing called ") + before.value());
    }
  }
  Apply(node, object);
  return object;
}

void FileReader::Apply(const pugi::xml_node& node, SceneObject* object) {
  if (const auto id = node.attribute("id")) _ids.emplace_back(id.value(), object);
  _names.emplace_back(object->name(), object);
  if (const auto active = node.attribute("active")) object->_activeSelf = active.as_bool();
  if (const auto layer = node.attribute("layer")) {
    const int index = Layers::FromName(layer.value());
    if (index < 0)
      Complain(object->name(), std::string("no layer ") + layer.value());
    else
      object->SetLayerOfTree(index);
  }
  ReadTransform(node, object);
  ReadChildren(node, object, nullptr);
}

void FileReader::ReadTransform(const pugi::xml_node& node, SceneObject* object) {
  static constexpr std::string_view kOwn[] = {"name", "id", "active", "layer", "template", "path", "before"};
  Transform& transform = *object->transform();
  auto* rectangle = dynamic_cast<RectTransform*>(&transform);
  const FieldsOf list(transform);
  const FieldList& fields = list;
  // Handles some attributes by hand, since short forms such as "anchors" set several fields.
  for (const pugi::xml_attribute attribute : node.attributes()) {
    const std::string_view name = attribute.name();
    if (std::find(std::begin(kOwn), std::end(kOwn), name) != std::end(kOwn)) continue;
    const std::string where = object->name() + "." + attribute.name();
    if (rectangle && name == "anchors") {
      const std::optional<Anchors> anchors = ParseAnchors(attribute.value());
      if (!anchors) {
        Complain(where, std::string("can't read '") + attribute.value() + "'");
        continue;
      }
      rectangle->_anchorMin = anchors->min;
      rectangle->_anchorMax = anchors->max;
      if (node.attribute("pivot").empty()) rectangle->_pivot = anchors->pivot;
      // A rectangle that stretches fills its parent, unless a size or margins say otherwise.
      for (int axis = 0; axis < 2; ++axis) {
        if (anchors->min[axis] != anchors->max[axis]) rectangle->_sizeDelta[axis] = 0.0f;
      }
      continue;
    }
    if (rectangle && (name == "margins" || name == "position" || name == "size")) continue;
    if (const Field* field = fields.Find(name)) {
      ReadValue(attribute.value(), field->value, *field->type, where);
    } else {
      Complain(where, "no such field");
    }
  }
  if (rectangle) {
    const auto read = [&](const char* name, float* numbers, int count) {
      const pugi::xml_attribute attribute = node.attribute(name);
      if (!attribute) return false;
      const bool fits = field_text::ParseNumbers(attribute.value(), numbers, count);
      if (!fits) Complain(object->name() + "." + name, std::string("can't read '") + attribute.value() + "'");
      return fits;
    };
    read("size", &rectangle->_sizeDelta.x, 2);
    std::array<float, 3> position{0.0f, 0.0f, rectangle->_localPosition.z};
    if (const pugi::xml_attribute attribute = node.attribute("position")) {
      const int count = static_cast<int>(Split(attribute.value(), ' ').size());
      if (read("position", position.data(), count == 3 ? 3 : 2)) {
        rectangle->_anchoredPosition = {position[0], position[1]};
        rectangle->_localPosition.z = position[2];
      }
    }
    std::array<float, 4> margins{};  // left, bottom, right, top; used only on axes that stretch
    if (read("margins", margins.data(), 4)) {
      for (int axis = 0; axis < 2; ++axis) {
        if (rectangle->_anchorMin[axis] == rectangle->_anchorMax[axis]) continue;
        const auto i = static_cast<size_t>(axis);
        rectangle->_sizeDelta[axis] = -margins[i] - margins[i + 2];
        rectangle->_anchoredPosition[axis] =
            margins[i] * (1.0f - rectangle->_pivot[axis]) - margins[i + 2] * rectangle->_pivot[axis];
      }
    }
  }
  transform.OnFieldsChanged();
}

void FileReader::ReadChildren(const pugi::xml_node& node, SceneObject* object, std::vector<SceneObject*>* roots) {
  Transform* parent = object ? object->transform().get() : nullptr;
  for (const pugi::xml_node child : node.children()) {
    if (child.type() != pugi::node_element) continue;
    const std::string_view element = child.name();
    if (element == "object") {
      SceneObject* made = ReadObject(child, parent);
      if (made && roots) roots->push_back(made);
    } else if (element == "include") {
      FileReader included(child.attribute("file").value());
      pugi::xml_document document;
      if (!included.Open(document)) continue;
      const pugi::xml_node root = document.document_element();
      // A template file has one root object, a scene file several.
      if (std::string_view(root.name()) == "object") {
        SceneObject* made = included.ReadObject(root, parent);
        if (made && roots) roots->push_back(made);
      } else {
        included.ReadChildren(root, object, roots);
      }
      // The including file sets the references, since they may lead from one included file to another.
      for (auto& named : included._ids) _ids.push_back(std::move(named));
      for (auto& named : included._names) _names.push_back(std::move(named));
      for (Pending& pending : included._pending) _pending.push_back(std::move(pending));
    } else if (element == "at" && object) {
      const Ref<Transform> place = object->transform()->Find(child.attribute("path").value());
      if (place)
        Apply(child, place->object().get());
      else
        Complain(object->name(), std::string("nothing at ") + child.attribute("path").value());
    } else if (object) {
      ReadComponent(child, object);
    } else {
      Complain(child.name(), "a component without an object");
    }
  }
}

void FileReader::ReadComponent(const pugi::xml_node& node, SceneObject* object) {
  const ComponentType* type = ComponentType::Find(node.name());
  if (!type) {
    Complain(object->name(), std::string("there is no component ") + node.name());
    return;
  }
  Component* component = nullptr;
  // In a copy of a template, an element changes the component that the copy has already.
  for (Component* existing : object->_components) {
    if (existing->_type == type) component = existing;
  }
  if (!component || node.attribute("another").as_bool()) component = object->AddIdle(*type);
  if (const auto enabled = node.attribute("enabled")) component->_enabled = enabled.as_bool();
  ReadFields(node, FieldsOf(*component), object->name() + "." + node.name(), true);
}

void FileReader::ReadFields(const pugi::xml_node& node, const FieldList& fields, const std::string& where,
                            bool strict) {
  for (const pugi::xml_attribute attribute : node.attributes()) {
    const std::string_view name = attribute.name();
    const Field* field = fields.Find(name);
    if (field)
      ReadValue(attribute.value(), field->value, *field->type, where + "." + attribute.name());
    else if (!strict || (name != "enabled" && name != "another"))
      Complain(where, "no field " + std::string(name));
  }
  std::vector<std::string_view> begun;
  for (const pugi::xml_node child : node.children()) {
    if (child.type() != pugi::node_element) continue;
    const Field* field = fields.Find(child.name());
    if (!field) {
      Complain(where, std::string("no field ") + child.name());
      continue;
    }
    const std::string at = where + "." + child.name();
    if (field->type->kind != FieldType::Kind::List) {
      ReadElement(child, field->value, *field->type, at);
      continue;
    }
    // All elements of this name together replace the field's list. The list gets its full length before any element is
    // read, because references in it are remembered by their address.
    if (std::find(begun.begin(), begun.end(), field->name) != begun.end()) continue;
    begun.push_back(field->name);
    const auto all = node.children(child.name());
    field->type->resize(field->value, 0);
    field->type->resize(field->value, static_cast<size_t>(std::distance(all.begin(), all.end())));
    size_t index = 0;
    for (const pugi::xml_node element : all) {
      ReadElement(element, field->type->at(field->value, index++), *field->type->element, at);
    }
  }
}

void FileReader::ReadElement(const pugi::xml_node& node, void* value, const FieldType& type, const std::string& where) {
  if (type.kind == FieldType::Kind::Record) {
    ReadFields(node, FieldsOf(value, type), where, false);
  } else if (type.kind == FieldType::Kind::List && type.element->kind == FieldType::Kind::Record) {
    size_t count = 0;
    for (const pugi::xml_node child : node.children()) count += child.type() == pugi::node_element;
    type.resize(value, 0);
    type.resize(value, count);
    size_t index = 0;
    for (const pugi::xml_node child : node.children()) {
      if (child.type() == pugi::node_element) ReadElement(child, type.at(value, index++), *type.element, where);
    }
  } else if (const pugi::xml_node inner = FirstElement(node); inner && type.load && _keep) {
    // Gives the inner definition a name, since a field refers to a definition by its name.
    const std::string name = _path + "#" + std::to_string(_definitions.size());
    if (ReadDefinition(inner, name)) ReadValue(name, value, type, where);
  } else {
    ReadValue(node.text().get(), value, type, where);
  }
}

void FileReader::ReadValue(std::string_view text, void* value, const FieldType& type, const std::string& where) {
  switch (type.kind) {
    case FieldType::Kind::Value:
      if (!type.parse(text, value)) Complain(where, "can't read '" + std::string(text) + "'");
      return;
    case FieldType::Kind::Reference:
      _pending.push_back({value, &type, std::string(text), where});
      return;
    case FieldType::Kind::List: {
      const std::vector<std::string_view> parts = Split(text, ',');
      type.resize(value, 0);
      type.resize(value, parts.size());
      for (size_t i = 0; i < parts.size(); ++i) ReadValue(parts[i], type.at(value, i), *type.element, where);
      return;
    }
    case FieldType::Kind::Record:
      Complain(where, "is a record: write it as an element");
      return;
  }
}

SceneObject* FileReader::FindById(std::string_view id) {
  for (const auto& [known, object] : _ids) {
    if (known == id) return object;
  }
  for (const auto& [known, object] : _names) {
    if (known == id) return object;
  }
  return nullptr;
}

Object* FileReader::FindTarget(std::string_view reference, const FieldType& type, const std::string& where) {
  const size_t mark = reference.find('#');
  SceneObject* object = nullptr;
  if (mark != 0) {
    const Ref<SceneObject> root = Assets::LoadTemplate(std::string(reference.substr(0, mark)));
    object = root.get();
  }
  if (mark != std::string_view::npos && (mark == 0 || object)) {
    std::string_view id = reference.substr(mark + 1);
    if (mark == 0) {
      const size_t slash = id.find('/');
      object = FindById(id.substr(0, slash));
      id = slash == std::string_view::npos ? std::string_view() : id.substr(slash + 1);
    }
    if (object && !id.empty()) {
      const Ref<Transform> place = object->transform()->Find(id);
      object = place ? place->object().get() : nullptr;
    }
  }
  if (!object) {
    Complain(where, "nothing is called '" + std::string(reference) + "'");
    return nullptr;
  }
  for (Component* component : object->components()) {
    if (type.fits(component)) return component;
  }
  if (type.fits(object)) return object;
  Complain(where, "'" + std::string(reference) + "' has no such component");
  return nullptr;
}

void FileReader::SetReferences() {
  // References may load files that refer back to this file, whose objects all exist by now. While `_innermost` is null,
  // such a circle isn't reported as an error.
  _innermost = nullptr;
  for (size_t i = 0; i < _pending.size(); ++i) {
    const Pending pending = _pending[i];
    if (pending.text.empty()) {
      if (pending.type->point) pending.type->point(pending.reference, nullptr);
    } else if (pending.type->load) {
      if (!pending.type->load(pending.reference, pending.text)) {
        Complain(pending.where, "no such asset: '" + pending.text + "'");
      }
    } else if (Object* target = FindTarget(pending.text, *pending.type, pending.where)) {
      pending.type->point(pending.reference, target);
    }
  }
  _pending.clear();
  _innermost = this;
}

std::shared_ptr<Definition> FileReader::ReadDefinition(const pugi::xml_node& node, std::string name) {
  const std::shared_ptr<Definition> definition = DefinitionType::Make(node.name());
  if (!definition) {
    LogError(_path + ".xml: there is no definition " + node.name());
    return nullptr;
  }
  definition->name(std::move(name));
  _keep(definition);
  _definitions.push_back(definition);
  ReadFields(node, FieldsOf(*definition), node.name(), false);
  return definition;
}

void FileReader::TellDefinitions() {
  for (const std::shared_ptr<Definition>& definition : _definitions) definition->OnFieldsChanged();
}

void FileReader::TellFieldsChanged(SceneObject& tree) {
  for (Component* component : tree.components()) component->OnFieldsChanged();
  for (const Transform* child : tree.transform()->children()) TellFieldsChanged(*child->object());
}

SceneObject* ObjectReader::ReadTemplate(const std::string& path, const std::function<void(SceneObject*)>& keep) {
  FileReader reader(path);
  pugi::xml_document document;
  if (!reader.Open(document)) return nullptr;
  const pugi::xml_node root = document.document_element();
  if (std::string_view(root.name()) != "object") {
    LogError(path + ".xml: a template starts with <object>");
    return nullptr;
  }
  SceneObject* object = reader.ReadObject(root, nullptr);
  if (!object) return nullptr;
  keep(object);
  reader.SetReferences();
  reader.TellFieldsChanged(*object);
  return object;
}

bool ObjectReader::ReadScene(const std::string& path, std::vector<SceneObject*>& roots) {
  FileReader reader(path);
  pugi::xml_document document;
  if (!reader.Open(document)) return false;
  reader.ReadChildren(document.document_element(), nullptr, &roots);
  reader.SetReferences();
  for (SceneObject* root : roots) reader.TellFieldsChanged(*root);
  return true;
}

std::shared_ptr<Definition> ObjectReader::ReadDefinition(const std::string& path,
                                                         const std::function<void(std::shared_ptr<Definition>)>& keep) {
  FileReader reader(path, keep);
  pugi::xml_document document;
  if (!reader.Open(document)) return nullptr;
  const std::shared_ptr<Definition> definition = reader.ReadDefinition(document.document_element(), path);
  if (!definition) return nullptr;
  reader.SetReferences();
  reader.TellDefinitions();
  return definition;
}

}  // namespace engine
