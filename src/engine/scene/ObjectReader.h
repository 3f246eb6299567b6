#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

class Definition;
class SceneObject;

// Reads the XML files of scenes, templates and definitions.
//
//   <object name="Menu" anchors="stretch" active="false">          an object; its attributes are its transform's fields
//     <ZORMenu title="#title" icons="ui/gear, ui/play">            a component with values, references and lists
//       <rows key="SOUND" icon="2"/> <rows key="MUSIC" icon="3"/>  a list of structs: one element each
//     </ZORMenu>
//     <object id="title" template="widgets/Title">                 a copy of another file's tree …
//       <Label key="MENU"/>                                        … whose component is changed
//       <at path="Shadow/Image"> <Image color="#000000"/> </at>    … also further down
//       <object name="Sign" before="Text"/>                        a new child, placed before "Text"
//     </object>
//     <include file="areas/table"/>                                the objects of another file, as if they stood here
//   </object>
//
// A definition can contain other definitions that only this one uses:
//
//   <QuarrowGoal xpAwarded="50"> <stats> <ZORGoalStatWinCount storedRhs="2"/> </stats> </QuarrowGoal>
//
// References name objects: "#title" is the object with this id or name in the same file, "#title/Icon" its child,
// "screens/Menu#ok" an object in another file, and "screens/Menu" the root of that file. A field that needs a component
// takes the one of its type from the object.
class ObjectReader {
 public:
  // Reads the tree of a template file, which doesn't become a part of the scene. Null, with a logged error, when that
  // fails. `keep` gets the root before references are set, because they may lead back to the same file.
  static SceneObject* ReadTemplate(const std::string& path, const std::function<void(SceneObject*)>& keep);
  // Reads the objects of a scene file. The objects don't run yet. False when the file can't be read.
  static bool ReadScene(const std::string& path, std::vector<SceneObject*>& roots);
  // Makes the definition in a file and those inside it. `keep` gets each of them.
  static std::shared_ptr<Definition> ReadDefinition(const std::string& path,
                                                    const std::function<void(std::shared_ptr<Definition>)>& keep);
};

}  // namespace engine
