namespace engine;

/// <summary>
/// A component that takes touches. They go to the node of the front graphic or the nearest one above it that has such a
/// component, and stay there until the finger lifts. All such components of a node get them, in their order.
/// </summary>
public interface IPointer
{
    void down(Touch touch) { }
    void up(Touch touch) { }

    /// <summary>A pressed finger comes in, also from outside; called before <see cref="down"/>. A mouse that only passes by never enters.</summary>
    void enter(Touch touch) { }
    /// <summary>It has left, or has lifted inside.</summary>
    void exit(Touch touch) { }

    void beginDrag(Touch touch) { }
    void drag(Touch touch) { }
    void endDrag(Touch touch) { }

    /// <summary>It was pressed last, or no longer is.</summary>
    void select(bool on) { }

    /// <summary>The mouse rests on it without pressing. For looks only: a finger never does that.</summary>
    void hover(bool on) { }
}
