/// <summary>What animators of windows, controls and scenes are told by name.</summary>
public static class Trigger
{
    /// <summary>
    /// Animator.id turns the text into an int once, when the class is initialised, so callers hand
    /// over a number and not a string. Because the values come from a call they are static readonly
    /// and not const: they cannot stand in a case label or as a default argument. The text has to
    /// match the animator's own name letter for letter. It is the member's name in lower case, but
    /// IsCenter, IsOpen and NormalizedTime take an underscore, as in "is_center".
    /// </summary>
    public static readonly int Pop = Animator.id("pop"), Appear = Animator.id("appear"), Burst = Animator.id("burst"),
        Show = Animator.id("show"), Hide = Animator.id("hide"), Pressed = Animator.id("pressed"), Disabled = Animator.id("disabled"),
        Released = Animator.id("released"), Selected = Animator.id("selected"), Highlighted = Animator.id("highlighted"),
        Inactive = Animator.id("inactive"), Popup = Animator.id("popup"), Enter = Animator.id("enter"), None = Animator.id("none"),
        Play = Animator.id("play"), Open = Animator.id("open"), Start = Animator.id("start"), Recover = Animator.id("recover"),
        Switch = Animator.id("switch"), Shake = Animator.id("shake"), Complete = Animator.id("complete"), Ban = Animator.id("ban"),
        IsCenter = Animator.id("is_center"), Reset = Animator.id("reset"), Flip = Animator.id("flip"), IsOpen = Animator.id("is_open"),
        Float = Animator.id("float"), Rotate = Animator.id("rotate"), Grind = Animator.id("grind"), Grow = Animator.id("grow"),
        Success = Animator.id("success"), Fail = Animator.id("fail"), Normal = Animator.id("normal"), Perfect = Animator.id("perfect"),
        Skip = Animator.id("skip"), Stance = Animator.id("stance"), Tap = Animator.id("tap"), Repeated = Animator.id("repeated"),
        Multi = Animator.id("multi"), Out = Animator.id("out"), NormalizedTime = Animator.id("normalized_time");
}
