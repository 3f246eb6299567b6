#pragma once

#include <string>

#include "engine/core/Object.h"

namespace engine {

class FieldVisitor;

// Something that files hold and that many share: pictures, sounds, materials, definitions, text files.
//
// What stays once it was read (definitions, templates, fonts) is pointed at by Ref. What can be unloaded again
// (pictures, sounds, materials, meshes) is held by shared_ptr: its holders keep it.
class Asset : public Object {
 public:
  // The path below assets/ without extension, or the name given to one that was made at run time.
  const std::string& name() const { return _name; }
  void name(std::string name) { _name = std::move(name); }

 private:
  std::string _name;
};

// A definition: typed values that a designer sets in an XML file and that code reads by name. The file's root element
// carries the name of the class. All who load one path share one object, which code may change in memory.
class Definition : public Asset {
 public:
  virtual void Fields(FieldVisitor&) {}
  // After loading and after each copy.
  virtual void OnFieldsChanged() {}
};

}  // namespace engine
