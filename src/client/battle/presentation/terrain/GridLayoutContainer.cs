/// <summary>Puts its children into rows of equal cells around itself.</summary>
[Templated]
public sealed class GridLayoutContainer : Component
{
    public int column = 1;
    /// <summary>Width and height of a cell.</summary>
    public float[] size = [1, 1];
    public Vector3 childRotation;

    public void layout()
    {
        int columns = Math.Max(1, column), rows = (node.children.Count + columns - 1) / columns;
        for (int i = 0; i < node.children.Count; i++)
        {
            var child = node.children[i];
            child.localPosition = new(size[0] * (i % columns - (columns - 1) / 2f), size[^1] * ((rows - 1) / 2f - i / columns), 0);
            (child.localAngles, child.localScale) = (childRotation, Vector3.One);
        }
    }
}
