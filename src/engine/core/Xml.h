#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// An element of an XML text. Each element keeps the whole text in memory. Other files are never read, and only the five
// entities of XML and character numbers are replaced.
//
//   Xml layout;
//   if (!Xml::Parse(text, layout, &error)) return;
//   for (const Xml& card : layout.Children("card")) Place(card.Attribute("x"));
class Xml {
 public:
  Xml() = default;  // no element
  // Gives the outermost element. When the text is broken, returns false, leaves `root` unchanged and says in `error`
  // where the mistake is.
  static bool Parse(std::string_view text, Xml& root, std::string* error = nullptr);

  explicit operator bool() const { return _node != nullptr; }
  std::string_view name() const;
  // All text inside the element, with that of inner elements.
  std::string text() const;

  bool Has(std::string_view attribute) const;
  std::string_view Attribute(std::string_view name, std::string_view otherwise = {}) const;
  std::vector<std::pair<std::string_view, std::string_view>> attributes() const;

  // The first element of that name directly inside this one, or an empty Xml.
  Xml Child(std::string_view name) const;
  // All elements directly inside this one, or only those of one name.
  std::vector<Xml> Children(std::string_view name = {}) const;

 private:
  struct Document;
  Xml(std::shared_ptr<const Document> document, void* node) : _document(std::move(document)), _node(node) {}

  std::shared_ptr<const Document> _document;
  void* _node = nullptr;
};

}  // namespace engine
