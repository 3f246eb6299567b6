#include "engine/core/Xml.h"

#include <pugixml.hpp>

namespace engine {

struct Xml::Document {
  pugi::xml_document tree;
};

namespace {

pugi::xml_node Node(void* node) {
  return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node));
}

// Compares the names in a lambda, since pugixml's own search by name needs a text that ends with a zero.
pugi::xml_attribute FindAttribute(void* node, std::string_view name) {
  return Node(node).find_attribute([name](const pugi::xml_attribute& attribute) { return attribute.name() == name; });
}

struct Texts final : pugi::xml_tree_walker {
  std::string all;
  bool for_each(pugi::xml_node& node) override {
    all += node.value();
    return true;
  }
};

}  // namespace

bool Xml::Parse(std::string_view text, Xml& root, std::string* error) {
  auto document = std::make_shared<Document>();
  const pugi::xml_parse_result result =
      document->tree.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!result) {
    const auto line = 1 + std::count(text.begin(), text.begin() + result.offset, '\n');
    if (error) *error = std::string(result.description()) + " in line " + std::to_string(line);
    return false;
  }
  void* node = document->tree.document_element().internal_object();
  root = Xml(std::move(document), node);
  return true;
}

std::string_view Xml::name() const {
  return Node(_node).name();
}

std::string Xml::text() const {
  Texts texts;
  Node(_node).traverse(texts);
  return texts.all;
}

bool Xml::Has(std::string_view attribute) const {
  return static_cast<bool>(FindAttribute(_node, attribute));
}

std::string_view Xml::Attribute(std::string_view name, std::string_view otherwise) const {
  const pugi::xml_attribute attribute = FindAttribute(_node, name);
  return attribute ? std::string_view(attribute.value()) : otherwise;
}

std::vector<std::pair<std::string_view, std::string_view>> Xml::attributes() const {
  std::vector<std::pair<std::string_view, std::string_view>> found;
  for (const pugi::xml_attribute& attribute : Node(_node).attributes()) {
    found.emplace_back(attribute.name(), attribute.value());
  }
  return found;
}

Xml Xml::Child(std::string_view name) const {
  for (const pugi::xml_node& child : Node(_node).children()) {
    if (child.name() == name) return {_document, child.internal_object()};
  }
  return {};
}

std::vector<Xml> Xml::Children(std::string_view name) const {
  std::vector<Xml> found;
  for (const pugi::xml_node& child : Node(_node).children()) {
    if (child.type() != pugi::node_element || (!name.empty() && child.name() != name)) continue;
    found.push_back({_document, child.internal_object()});
  }
  return found;
}

}  // namespace engine
