namespace engine;

/// <summary>Something that changes while a state runs.</summary>
public abstract class Track
{
    /// <summary>Finds what it changes on and below the node of the animator; none if that is missing.</summary>
    public abstract Moving? bind(Animator animator);
}

/// <summary>A track at work on the nodes of one animator.</summary>
public abstract class Moving
{
    /// <summary>The state begins.</summary>
    public virtual void begin() { }

    /// <summary>Shows a moment of the state, from 0 to exactly 1.</summary>
    public abstract void show(float phase);

    /// <summary>Another state takes over.</summary>
    public virtual void release() { }
}
