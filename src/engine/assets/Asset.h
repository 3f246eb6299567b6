#pragma once

#include <string>

#include "engine/core/Object.h"

namespace engine {

class FieldVisitor;

// Content of a file that many objects share: pictures, sounds, materials, definitions, text files.
//
// Definitions, templates and fonts stay in memory once they are read, so a Ref is enough to point at them. Pictures,
// sounds, materials and meshes can be unloaded, so their users keep them by a shared_ptr.
class Asset : public Object {
 public:
  // The path below assets/ without extension. An asset that was made at run time may have any name.
  const std::string& name() const { return _name; }
  void name(std::string name) { _name = std::move(name); }

 private:
  std::string _name;
};

// Typed values that a designer sets in an XML file, whose root element has the name of the class. Everybody who loads
// the same path gets the same object, which code may change in memory.
class Definition : public Asset {
 public:
  virtual void Fields(FieldVisitor&) {}
  // Called after the fields were loaded or copied.
  virtual void OnFieldsChanged() {}
};

}  // namespace engine
