/*
 * Shows three percentages, each as a label with an up and a down image, all through the one method
 * show.
 */
using runtime.monster;

/// <summary>How a monster is built: its share of health, attack and defence above or below the usual.</summary>
[Templated]
public sealed class PhysiqueRect : Component
{
    [Part] Image hpUp, hpDown, atkUp, atkDown, defUp, defDown;
    [Part] Text hpLabel, atkLabel, defLabel;

    public void setPhysique(Physique physique)
    {
        show(physique.hp, hpLabel, hpUp, hpDown);
        show(physique.attack, atkLabel, atkUp, atkDown);
        show(physique.defense, defLabel, defUp, defDown);
    }

    public void setEmpty()
    {
        show(0, hpLabel, hpUp, hpDown);
        show(0, atkLabel, atkUp, atkDown);
        show(0, defLabel, defUp, defDown);
    }

    /// <summary>
    /// The images carry the sign and the label the bare amount: -12 is written as 12 beside the
    /// down image, and 0 as a dash with both images hidden.
    /// </summary>
    static void show(int percent, Text label, Image up, Image down)
    {
        label.text = percent == 0 ? "—" : strutil.percentize(Math.Abs(percent), true, false);
        (up.node.active, down.node.active) = (percent > 0, percent < 0);
    }
}
