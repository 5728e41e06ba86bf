/// <summary>A view in space: the hall, the stage of the monsters, a story, a battlefield.</summary>
public abstract class SceneBase : ViewBase
{
    /// <summary>Gets what stands in the same scene without being part of the template.</summary>
    public virtual void setSceneObj(Node obj) { }
}
