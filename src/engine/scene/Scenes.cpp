#include "engine/scene/Scenes.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/scene/Frame.h"
#include "engine/scene/ObjectCopier.h"
#include "engine/scene/ObjectReader.h"
#include "engine/scene/Routines.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

template <class Which>
void EndThose(Which which) {
  const std::vector<Transform*> roots = World::Get().roots;
  for (Transform* root : roots) {
    if (root->isLiving() && which(*root->object())) root->object()->Destroy();
  }
}

}  // namespace

// Gives Scenes access to private members of SceneObject.
class SceneMembers {
 public:
  static void Join(SceneObject& root, const std::string& scene) { root._scene = scene; }
  static bool IsKept(const SceneObject& root) { return root._kept; }
  static const std::string& SceneOf(const SceneObject& root) { return root._scene; }
};

bool Scenes::Load(const std::string& path) {
  EndThose([](const SceneObject& root) { return !SceneMembers::IsKept(root); });
  return LoadBeside(path);
}

bool Scenes::LoadBeside(const std::string& path) {
  std::vector<SceneObject*> roots;
  if (!ObjectReader::ReadScene(path, roots)) return false;
  for (SceneObject* root : roots) SceneMembers::Join(*root, path);
  World::Get().Enter(roots);
  return true;
}

void Scenes::Unload(const std::string& path) {
  EndThose(
      [&path](const SceneObject& root) { return SceneMembers::SceneOf(root) == path && !SceneMembers::IsKept(root); });
}

void Scenes::CloseAll() {
  Frame::Quit();
  EndThose([](const SceneObject&) { return true; });
  EndThose([](const SceneObject&) { return true; });  // destroys the objects that others have created at their end
  Routines::StopEverything();
  Assets::ForgetAll();
  Leftovers::Free();
}

const std::vector<Transform*>& Scenes::Roots() {
  return World::Get().roots;
}

const Component& Scenes::AsComponent(Transform* root) {
  return *root;
}

Ref<SceneObject> Scenes::FindObject(std::string_view name, Among among) {
  for (const Ref<Transform>& transform : FindComponents<Transform>(among)) {
    if (transform->name() == name) return transform->object();
  }
  return nullptr;
}

namespace {

SceneObject* CopyInto(ObjectCopier& copier, const SceneObject& original, Ref<Transform> parent, Keep keep) {
  SceneObject* copy = copier.Copy(original);
  copy->name(original.name() + "(Clone)");
  if (parent) copy->transform()->SetParent(parent, keep);
  World::Get().Enter({copy});
  return copy;
}

}  // namespace

Ref<SceneObject> Instantiate(Ref<SceneObject> original, Ref<Transform> parent, Keep keep) {
  ObjectCopier copier;
  return CopyInto(copier, *original, parent, keep);
}

Component* InstantiateByComponent(const Object* original, Ref<Transform> parent, Keep keep) {
  ObjectCopier copier;
  CopyInto(copier, *dynamic_cast<const Component&>(*original).object(), parent, keep);
  return dynamic_cast<Component*>(copier.CopyOf(original));
}

}  // namespace engine
