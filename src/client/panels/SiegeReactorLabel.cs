/*
 * Fills a label for a siege place from a keep in the war, a preset, or a camp's base. setKeep,
 * setPreset and setBase each colour the frame through setCamp, show the pictures through showPlace
 * and write name and rule. The first two also switch the whole node on or off; setBase leaves that
 * as it is.
 */
using commdef;
using dbc;
using runtime.siege;

/// <summary>Names a keep in the colour of the camp that holds it, with the rule for who may fight there.</summary>
[Templated]
public sealed class SiegeReactorLabel : Component
{
    [Part] Box blueRect, redRect, yellowRect;
    [Part] Text keepName1Label, keepName2Label, keepName3Label, rulerLabel;
    /// <summary>Only where there is room for a picture of the place.</summary>
    [Part] Image? landImage, keepImage;

    public void setKeep(Keep? keep)
    {
        var war = Runtime.siege?.warInfo;
        node.active = war != null && keep?.template != null;
        // From here on the war and the keep's template exist, which the null-forgiving marks below
        // rely on.
        if (!node.active) return;
        setCamp((int)war!.getCampType(keep!.campId));
        // The land takes its colour from the camp in the template, the frame above from campId, so
        // the two can differ.
        showPlace(war.getCampType(keep.template!.camp), SiegeHelper.getKeepIcon(keep));
        setName(keep.template.preset.type, keep.template.camp, keep.template.number);
    }

    public void setPreset(PresetTemplate? preset)
    {
        node.active = preset != null;
        if (preset == null) return;
        setName(preset.type, 0, preset.number);
        setCamp((int)SIEGE_CAMP.BLUE);
        showPlace(SIEGE_CAMP.BLUE, $"blue_{preset.display}_perfect");
    }

    public void setBase(int color, string guildName)
    {
        setCamp(color);
        showPlace((SIEGE_CAMP)color, $"{SiegeHelper.getColorByCamp((SIEGE_CAMP)color)}_home");
        show(guildName);
        rulerLabel.text = DBC.text.siege_base_desc;
    }

    public void setCamp(int color)
    {
        blueRect.active = color == (int)SIEGE_CAMP.BLUE;
        redRect.active = color == (int)SIEGE_CAMP.RED;
        yellowRect.active = color == (int)SIEGE_CAMP.YELLOW;
    }

    public void setName(SIEGE_KEEP_LIMIT limit, int camp, int number)
    {
        var texts = DBC.text;
        var (name, rule) = limit switch
        {
            SIEGE_KEEP_LIMIT.SKL_NONE => (texts.n_normal_reactor, ""),
            SIEGE_KEEP_LIMIT.SKL_NAT4 => (texts.n_s4_reactor, texts.siege_nat4_prompt),
            SIEGE_KEEP_LIMIT.SKL_12_STAR => (texts.n_12s_reactor, texts.siege_12star_prompt),
            _ => (null, ""),
        };
        // Any other limit leaves the former name and rule standing.
        if (name == null) return;
        show(strutil.param(name, SiegeHelper.getSignByCamp(camp) + number));
        rulerLabel.text = rule;
    }

    void showPlace(SIEGE_CAMP home, string keep)
    {
        // If either image is missing, neither is set.
        if (landImage == null || keepImage == null) return;
        showPicture(landImage, $"siege_{SiegeHelper.getColorByCamp(home)}_land");
        showPicture(keepImage, keep);
    }

    /// <summary>As wide as the one before, and as high as it needs.</summary>
    public static void showPicture(Image image, string name)
    {
        // An unknown name keeps the old picture and size. Otherwise the height follows the
        // picture: a box 200 wide with a picture of 400 by 300 becomes 150 high.
        if (Art.find(name) is not { } picture) return;
        var box = (Box)image.node;
        (image.sprite, box.sizeDelta) = (picture, box.sizeDelta with { Y = box.sizeDelta.X * picture.size.Y / picture.size.X });
    }

    void show(string name) => keepName1Label.text = keepName2Label.text = keepName3Label.text = name;
}
