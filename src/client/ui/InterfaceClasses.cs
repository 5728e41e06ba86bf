/// <summary>What the elements of templates become: a `button` gets a <see cref="Button"/>, and so on.</summary>
public static class InterfaceClasses
{
    /// <summary>Once, before the first template is read.</summary>
    public static void register()
    {
        TemplateClasses.add(typeof(InterfaceClasses).Assembly);
        registerControls();
    }

    /// <summary>Without the classes of views, for pictures of them with invented values.</summary>
    public static void registerControls()
    {
        TemplateClasses.use<Button>("button");
        TemplateClasses.use<RadioButton>("radio");
        TemplateClasses.use<ToggleButton>("toggle");
        TemplateClasses.use<DataListVirtual>("list");
        TemplateClasses.use<HorizontalGroup>("hgroup");
        TemplateClasses.use<VerticalGroup>("vgroup");
        TemplateClasses.use<Progresser>("bar");
        TemplateClasses.use<ScrollElement>("scrolled");
        TemplateClasses.use<AnimListener>("listener");
        TemplateClasses.use<CanvasScalerAuto>("window");
        TemplateClasses.use<CanvasScalerAuto>("canvas");
    }
}
