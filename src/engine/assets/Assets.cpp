#include "engine/assets/Assets.h"

#include <sys/stat.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include "engine/core/Log.h"
#include "engine/render/TextureFiles.h"
#include "engine/scene/ObjectReader.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

namespace fs = std::filesystem;

struct TypeLoader {
  std::vector<std::string> extensions;
  Assets::Loader load;
};

std::map<std::type_index, TypeLoader>& Loaders() {
  static std::map<std::type_index, TypeLoader> loaders;
  return loaders;
}

struct Store {
  // A picture and a sound may share one path, so the type is part of the key. All definitions count as one type.
  std::map<std::pair<std::type_index, std::string>, std::shared_ptr<Asset>> assets;
  std::map<std::string, SceneObject*> templates;
};

Store& Kept() {
  static Store store;
  return store;
}

// The running program lies in build/ or beside the project's folders, so this looks in the folders above the program.
// An installed game has only one asset folder.
std::vector<std::string> FindFolders() {
  std::error_code error;
  fs::path place = fs::read_symlink("/proc/self/exe", error).parent_path();
  for (; !place.empty(); place = place.parent_path()) {
    const fs::path installed = place / "share/quarrow/assets";
    if (fs::is_directory(installed, error)) return {installed.string()};
    if (fs::is_directory(place / "assets", error)) {
      return {(place / "assets").string(), (place / "build/made/assets").string()};
    }
    if (place == place.root_path()) break;
  }
  LogError("There is no folder 'assets' above the program");
  return {};
}

bool IsFile(const std::string& path) {
  struct stat facts;
  return ::stat(path.c_str(), &facts) == 0 && S_ISREG(facts.st_mode);
}

bool LeadsOutside(const std::string& path) {
  return path.starts_with('/') || ("/" + path + "/").find("/../") != std::string::npos;
}

}  // namespace

std::vector<std::string>& Assets::Folders() {
  static std::vector<std::string> folders = FindFolders();
  return folders;
}

bool Assets::RegisterLoader(const std::type_info& type, std::vector<std::string> extensions, Loader loader) {
  return Loaders().emplace(type, TypeLoader{std::move(extensions), std::move(loader)}).second;
}

std::string Assets::FullPath(const std::string& file) {
  if (file.empty() || LeadsOutside(file)) return {};
  for (const std::string& folder : Folders()) {
    std::string path = folder + "/" + file;
    if (IsFile(path)) return path;
  }
  return {};
}

bool Assets::Exists(const std::string& file) {
  return !FullPath(file).empty();
}

bool Assets::HasFolder(const std::string& folder) {
  std::error_code error;
  return !LeadsOutside(folder) && std::any_of(Folders().begin(), Folders().end(), [&](const std::string& root) {
    return fs::is_directory(fs::path(root) / folder, error);
  });
}

bool Assets::ReadFile(const std::string& file, std::string& bytes) {
  if (file.empty() || LeadsOutside(file)) return false;
  return std::any_of(Folders().begin(), Folders().end(),
                     [&](const std::string& folder) { return engine::ReadFile(folder + "/" + file, bytes); });
}

std::vector<std::string> Assets::List(const std::string& folder, std::string_view extension) {
  std::set<std::string> paths;
  std::error_code error;
  if (LeadsOutside(folder)) return {};
  for (const std::string& root : Folders()) {
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(fs::path(root) / folder, error)) {
      if (!entry.is_regular_file(error) || entry.path().extension() != extension) continue;
      fs::path path = entry.path().lexically_relative(root);
      paths.insert(path.replace_extension().generic_string());
    }
  }
  return {paths.begin(), paths.end()};
}

std::shared_ptr<Asset> Assets::Load(const std::type_info& type, const std::string& path) {
  const auto loader = Loaders().find(type);
  const bool isDefinition = loader == Loaders().end();
  const std::pair<std::type_index, std::string> key(isDefinition ? typeid(Definition) : type, path);
  std::map<std::pair<std::type_index, std::string>, std::shared_ptr<Asset>>& assets = Kept().assets;
  if (const auto known = assets.find(key); known != assets.end()) return known->second;
  if (isDefinition) {
    return ObjectReader::ReadDefinition(path, [&assets](std::shared_ptr<Definition> made) {
      const std::string name = made->name();
      assets[{typeid(Definition), name}] = std::move(made);
    });
  }
  std::shared_ptr<Asset> asset = loader->second.load(path);
  if (!asset) return nullptr;
  asset->name(path);
  assets[key] = asset;
  return asset;
}

std::vector<std::shared_ptr<Asset>> Assets::LoadAll(const std::type_info& type, const std::string& folder) {
  const auto loader = Loaders().find(type);
  std::set<std::string> paths;
  const std::vector<std::string> extensions =
      loader == Loaders().end() ? std::vector<std::string>{".xml"} : loader->second.extensions;
  for (const std::string& extension : extensions) {
    for (std::string& path : List(folder, extension)) paths.insert(std::move(path));
  }
  std::vector<std::shared_ptr<Asset>> found;
  for (const std::string& path : paths) {
    if (std::shared_ptr<Asset> asset = Load(type, path)) found.push_back(std::move(asset));
  }
  return found;
}

Ref<SceneObject> Assets::LoadTemplate(const std::string& path) {
  std::map<std::string, SceneObject*>& templates = Kept().templates;
  if (const auto known = templates.find(path); known != templates.end()) return known->second;
  return ObjectReader::ReadTemplate(path, [&](SceneObject* root) { templates[path] = root; });
}

int Assets::UnloadUnused() {
  // Unloading an asset may release the last use of another one, so this repeats until nothing is left to unload.
  int count = 0;
  while (true) {
    const size_t gone = std::erase_if(Kept().assets, [](const auto& entry) {
      return entry.second.use_count() == 1 && !std::dynamic_pointer_cast<Definition>(entry.second);
    });
    if (gone == 0) break;
    count += static_cast<int>(gone);
  }
  TextureFiles::FreeUnseen();
  return count;
}

void Assets::Unload(std::shared_ptr<Asset> asset) {
  const Asset* const address = asset.get();
  asset = nullptr;
  std::erase_if(Kept().assets, [address](const auto& entry) {
    return entry.second.get() == address && entry.second.use_count() == 1 &&
           !std::dynamic_pointer_cast<Definition>(entry.second);
  });
}

void Assets::ForgetAll() {
  for (const auto& [path, root] : Kept().templates) World::Get().Discard(*root);
  Kept().templates.clear();
  Kept().assets.clear();
}

}  // namespace engine
