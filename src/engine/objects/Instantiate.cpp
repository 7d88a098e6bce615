#include "engine/objects/Field.h"

struct Copier : RefVisitor {
	std::vector<std::pair<const Object*, const Class*>> copied; // each source with its class

	Ref<SceneObject> Copy(const SceneObject& source) {
		Ref<SceneObject> copy = source.NewAlike();
		copy->name = source.name;
		copy->layer = source.layer;
		copy->tag = source.tag;
		copy->active_ = source.active_;
		copy->position_ = source.position_;
		copy->rotation_ = source.rotation_;
		copy->scale_ = source.scale_;
		copy->dirty_ = true;
		CopyFields(source, *copy, source.GetClass());
		copy->components_.reserve(source.components_.size());
		for (const Ref<Component>& component : source.components_) {
			const Class& type = component->GetClass();
			Component* made = type.create();
			made->owner_ = copy.Get();
			made->enabled_ = component->enabled_;
			copy->components_.emplace_back(made);
			CopyFields(*component, *made, type);
		}
		copy->children_.reserve(source.children_.size());
		for (const Ref<SceneObject>& child : source.children_) {
			copy->children_.push_back(Copy(*child));
			copy->children_.back()->parent_ = copy.Get();
		}
		return copy;
	}

	// Redirects references within the copied subtree to their copies, then wakes the copy.
	void Finish(SceneObject& copy, SceneObject* parent, bool worldStays) {
		for (const auto& [source, type] : copied) VisitReferences(*source->copy_, *type, *this);
		for (const auto& [source, type] : copied) source->copy_ = nullptr;
		copy.Move(parent, worldStays);
	}

private:
	void CopyFields(const Object& source, Object& copy, const Class& type) {
		source.copy_ = &copy;
		copied.emplace_back(&source, &type);
		type.ForEachField([&](const Field& field) {
			field.kind->copy(FieldIn(copy, field), FieldIn(const_cast<Object&>(source), field));
		});
	}
	void See(AnyRef& reference) override {
		if (reference.Target() && reference.Target()->copy_) reference = AnyRef(reference.Target()->copy_);
	}
};

Ref<SceneObject> Instantiate(const SceneObject& source, SceneObject* parent, bool worldStays) {
	if (parent) parent->RequireNotEnding(); // a copy that can't join would leak if it refers to itself
	Copier copier;
	copier.copied.reserve(32);
	const Ref<SceneObject> copy = copier.Copy(source);
	copier.Finish(*copy, parent, worldStays);
	return copy;
}
