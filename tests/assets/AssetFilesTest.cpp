#include <algorithm>
#include <map>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvent.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"

namespace engine {
namespace {

std::string RootElementOf(const std::string& path) {
  std::string text;
  EXPECT_TRUE(Assets::ReadFile(path + ".xml", text));
  size_t at = 0;
  while ((at = text.find('<', at)) != std::string::npos && (text[at + 1] == '!' || text[at + 1] == '?')) {
    at = text.find(text.compare(at, 4, "<!--") == 0 ? "-->" : ">", at);
  }
  if (at == std::string::npos) return {};
  return text.substr(at + 1, text.find_first_of(" \n/>", at + 1) - at - 1);
}

// Names the fields of a file's objects that are needed but weren't set.
class Holes {
 public:
  std::string found;

  void Look(const SceneObject& object) {
    for (Component* component : object.components()) {
      Look(FieldList(*component), object.name() + "." + std::string(TypeNameOf(typeid(*component))));
    }
    for (const Transform* child : object.transform()->children()) Look(*child->object());
  }
  void Look(const FieldList& fields, const std::string& where) {
    for (const Field& field : fields.fields()) Look(field.value, *field.type, where + "." + field.name);
  }

 private:
  void Look(void* value, const FieldType& type, const std::string& where) {
    using Kind = FieldType::Kind;
    if (type.isNeeded && IsUnset(value, type)) found += where + " ";
    if (type.kind == Kind::Record) {
      FieldList fields;
      fields.ReadRecord(value, type);
      Look(fields, where);
    } else if (type.kind == Kind::List && type.element->kind == Kind::Record) {
      for (size_t i = 0; i < type.size(value); ++i) Look(type.at(value, i), *type.element, where);
    }
  }
  static bool IsUnset(const void* value, const FieldType& type) {
    switch (type.kind) {
      case FieldType::Kind::Reference:
        return !type.target(value);
      case FieldType::Kind::List:
        return type.size(value) == 0;
      default:
        return type.print && type.print(value).empty();
    }
  }
};

bool TakesTouches(const SceneObject& object) {
  for (Component* component : object.components()) {
    const auto* graphic = dynamic_cast<Graphic*>(component);
    if (graphic && graphic->takesTouches()) return true;
  }
  return std::ranges::any_of(object.transform()->children(),
                             [](const Transform* child) { return TakesTouches(*child->object()); });
}

// Returns the components on a canvas that listen for taps but have nothing that a finger could touch.
std::string Unreachable(const SceneObject& object) {
  std::string found;
  for (Component* component : object.components()) {
    const bool listens =
        dynamic_cast<PointerClickHandler*>(component) && dynamic_cast<RectTransform*>(object.transform().get());
    if (listens && !TakesTouches(object)) {
      found += object.name() + "." + std::string(TypeNameOf(typeid(*component))) + " ";
    }
  }
  for (const Transform* child : object.transform()->children()) found += Unreachable(*child->object());
  return found;
}

class AssetFiles : public FreshGame {
 protected:
  using Readers = std::map<std::string, bool (*)(const std::string&)>;

  // Returns a reader for each root element. Files with any other root element are definitions.
  static const Readers& readers() {
    static const Readers all = {
        {"scene", [](const std::string& file) { return Scenes::Load(file); }},
        {"object", [](const std::string& file) { return static_cast<bool>(Assets::LoadTemplate(file)); }},
        // These files are parts of scenes, and are read with their scenes.
        {"objects", [](const std::string&) { return true; }},
        {"sprite", [](const std::string& file) { return Assets::Load<Sprite>(file) != nullptr; }},
        {"Material", [](const std::string& file) { return Assets::Load<Material>(file) != nullptr; }},
        {"Mesh", [](const std::string& file) { return Assets::Load<Mesh>(file) != nullptr; }},
    };
    return all;
  }
  // Reads one file as the game would.
  static bool Load(const std::string& path, const std::string& root) {
    const auto reader = readers().find(root);
    return reader == readers().end() ? Assets::Load<Definition>(path) != nullptr : reader->second(path);
  }
};

TEST_F(AssetFiles, CanBeReadAndNameNothingThatIsMissing) {
  Game game;
  Game::FailOnErrors();
  const std::vector<std::string> files = Assets::List("", ".xml");
  EXPECT_GT(files.size(), 300u);
  for (const std::string& path : files) {
    SCOPED_TRACE(path);
    EXPECT_TRUE(Load(path, RootElementOf(path)));
  }
}

// Templates are skipped when other files are built on them, because those files may set the missing fields.
TEST_F(AssetFiles, SetAllFieldsThatAreNeeded) {
  Game game;
  const std::vector<std::string> files = Assets::List("", ".xml");
  std::string all;
  for (const std::string& path : files) {
    std::string text;
    ASSERT_TRUE(Assets::ReadFile(path + ".xml", text));
    all += text;
  }
  for (const std::string& path : files) {
    Holes holes;
    const std::string root = RootElementOf(path);
    if (root == "scene") {
      ASSERT_TRUE(Scenes::Load(path));
      for (const Transform* object : Scenes::Roots()) holes.Look(*object->object());
    } else if (root == "object") {
      if (all.find("template=\"" + path + "\"") != std::string::npos) continue;
      holes.Look(*Assets::LoadTemplate(path));
    } else if (!readers().contains(root)) {
      holes.Look(FieldList(*Assets::Load<Definition>(path)), root);
    }
    EXPECT_EQ(holes.found, "") << path;
  }
}

TEST_F(AssetFiles, EachControlOfAScreenCanBeTapped) {
  Game game;
  for (const std::string& path : Assets::List("screens", ".xml")) {
    if (RootElementOf(path) == "object") EXPECT_EQ(Unreachable(*Assets::LoadTemplate(path)), "") << path;
  }
}

}  // namespace
}  // namespace engine
