#include "foundation/ZORStringBackedAsset.h"

namespace ZOR {

void ZORStringBackedAsset::assetPath(std::string path) {
  if (path == _assetPath) return;
  _assetPath = std::move(path);
  assetPathChanged(_assetPath);
}

// The part of the path after the first "Resources/" and before the last full stop.
std::string ZORStringBackedAsset::ResourcePath() const {
  std::string path = _assetPath;
  if (const size_t at = path.find(RESOURCES_PREFIX); at != std::string::npos) {
    path.erase(0, at + RESOURCES_PREFIX.size());
  }
  if (const size_t dot = path.rfind('.'); dot != std::string::npos && path.find('/', dot) == std::string::npos) {
    path.resize(dot);
  }
  return path;
}

}  // namespace ZOR
